/** One invoice of each kind that the tax office knows. */
import type { InvoiceDetail, ReceiptRecord } from '@contract/expense';
import { RECEIPT } from '../company/receiptTypes';
import { digitalInvoice } from '../expenses/capture';
import { SAMPLE } from '../files';
import { inTurn, times } from '../lists';
import type { State } from '../state';
import { daysAgo, fiscalDay, HOUR } from '../values';

const PASSENGER = { passenger_name: 'Alice Chen', id_number: '3101**********0021' };
/**
 * A day in the text form that invoices use, counted back from today.
 */
const day = (days: number) => fiscalDay(daysAgo(days));

/**
 * Starts from a verified digital invoice dated seven days ago and lays the sample's own values
 * over it. The detail is merged separately, so a sample adds to the verified detail instead of
 * replacing it; an invoice_detail inside values would be lost. The merge goes one level deep: a
 * list such as Items is replaced as a whole.
 */
function invoice(state: State, total: number, seller: string, values: ReceiptRecord, detail: InvoiceDetail = {}) {
  const verified = digitalInvoice(state, total, seller, daysAgo(7));
  return { ...verified, ...values, invoice_detail: { ...verified.invoice_detail, ...detail } };
}

/**
 * An invoice of 212 whose seller appears in several risk lists at once. It is exported because the
 * group of three receipts needs it too; sampleInvoices does not include it.
 */
export function fromRiskySeller(state: State): ReceiptRecord {
  const seller = { corporate_name: 'Quickbuck Trading', tax_code: '91310000DEMO00002Y' };
  // Shared by two of the lists below; the second keeps the date but puts its own reason over this
  // one.
  const listing = { in_date: day(400), in_reason: 'Could not be reached at its registered address' };
  const authority = 'District Market Supervision Bureau';
  const report = {
    available: 'Y',
    abnormal_households: 'Y',
    operational_anomaly_risk: [
      { ...listing, registration_no: '310115000123', province: 'Shanghai', department: authority },
    ],
    serious_illegal_risk: [{ ...listing, in_reason: 'Listed as irregular for three years', in_department: authority }],
    major_tax_illegal_risk: [
      {
        ...seller,
        property: 'False invoicing',
        illegal_fact: 'Issued 38 invoices without sales',
        occurrence_time: day(500),
      },
    ],
    customized_tax_blacklist: [{ ...seller, description: 'Barred by Finance' }],
  };
  // The seller's name comes from the same object as in the report, so invoice and report agree.
  // The report is stored as JSON text.
  return invoice(state, 212, seller.corporate_name, { blacklist_flag: 'Y', blacklist_reason: JSON.stringify(report) });
}

function ofTwelveLines(state: State): ReceiptRecord {
  // Every line is 2 × 100 = 200 plus 6% tax of 12. Twelve lines of 212 make the 2,544 that is
  // passed as the total below, so a change in the count or the price must reach that total as
  // well.
  const Items = times(12, (index) => ({
    Name: inTurn(['Double room', 'Meeting room', 'Single room'], index),
    ClassificationCode: '3070402',
    Specification: `Floor ${index + 1}`,
    Unit: 'night',
    Quantity: 2,
    Price: 100,
    Amount: 200,
    TaxRate: 6,
    TaxAmount: 12,
  }));
  const Saler = {
    Name: 'Lakeside Conference Hotel',
    TaxCode: '91310000DEMO00004A',
    AddressPhone: '8 Lake Road, Hangzhou 0571-5550100',
    AccountBank: 'Harbour Bank 6222 0000 0000 0004',
  };
  // Without "as const" the scene would widen to a plain string and no longer fit the type of the
  // record.
  const values = {
    invoice_type: RECEIPT.specialVat,
    consume_scene: 'stay' as const,
    tax_code_id: 723,
    invoice_attachments: [{ attachment_url: SAMPLE.receipt, file_name: 'photo.png' }],
    digital_attachments: [{ attachment_url: SAMPLE.invoice, file_name: 'invoice.pdf' }],
  };
  // The Chinese amount spells out 2,544 yuan, so it has to follow the total.
  const detail = { Code: '3100251130', MachineNo: '499098765432', total_amount_cn: '贰仟伍佰肆拾肆圆整' };
  return invoice(state, 2544, Saler.Name, values, { ...detail, Items, Saler, Remark: 'Dealer conference' });
}

function ofTravel(state: State): ReceiptRecord[] {
  // The number sets both the date and the flight: segment 1 is HB1501, 11 days ago, and segment 2
  // is HB1502, 10 days ago. A higher number is therefore a later flight.
  const segment = (number: number, from: string, to: string) => ({
    segment_number: `${number}`,
    destination_airport: from,
    destination_airport_to: to,
    carrier_date: day(12 - number),
    departure_time: '09:30',
    carrier: 'Harbour Air',
    flight_number: `HB150${number}`,
    seating_class: 'Y',
  });
  const rail = {
    station_from: 'Shanghai',
    station_to: 'Nanjing',
    train_number: 'G7012',
    railway_carriage: '05',
    seat: '12A',
  };
  const air = {
    electronic_ticket_number: '7812345678901',
    fare: 1500,
    fuel_surcharge: 100,
    international_type: 'Domestic',
    filling_unit: 'Harbour Air',
    dkbs: 'N',
    flight_detail: [segment(1, 'Hongqiao', 'Capital'), segment(2, 'Capital', 'Hongqiao')],
  };
  // Two rides of 53 make the invoice total of 106. The first was 8 days ago and the second 9, each
  // lasting one hour.
  const rides = ['Airport', 'Warehouse'].map((location_to, index) => {
    const start_datetime = daysAgo(8 + index) + 9 * HOUR;
    return { start_datetime, end_datetime: start_datetime + HOUR, location_from: 'Office', location_to, amount: 53 };
  });
  // The same rides in the field names of the invoice detail. They are derived from the rides, so
  // that the trips on the record and those on the invoice cannot drift apart.
  const PassengerTransportationDetail = rides.map(({ start_datetime, location_from, location_to }) => ({
    travelDate: fiscalDay(start_datetime),
    transportType: 'Taxi',
    passengerName: PASSENGER.passenger_name,
    idCardNumber: PASSENGER.id_number,
    departureLocation: location_from,
    arrivalLocation: location_to,
  }));
  // The empty list replaces any Items in the verified detail, so the rail and air invoices
  // describe the journey through their own fields instead.
  const ticket = { ...PASSENGER, Items: [] };
  return [
    invoice(
      state,
      159,
      'Eastern Rail',
      { invoice_type: RECEIPT.railInvoice, business_type: '售' },
      { ...ticket, ...rail, boarding_date: day(8) },
    ),
    invoice(state, 1696, 'Harbour Air', { invoice_type: RECEIPT.airInvoice }, { ...ticket, ...air }),
    invoice(state, 106, 'Swift Rides', { consume_scene: 'traffic', trips: rides }, { PassengerTransportationDetail }),
  ];
}

/**
 * Returns eight invoices: four written here, three of travel and the long hotel invoice. They are
 * records only; the caller still has to turn each into an expense.
 */
export function sampleInvoices(state: State): ReceiptRecord[] {
  // The lease runs for 30 days, from 37 to 7 days ago, and both dates go into one field with a
  // space between them.
  const lease = {
    propertyAddressDetail: 'Unit 12, 300 Harbour Road, Shanghai',
    leaseStartAndEndDate: `${day(37)} ${day(7)}`,
    crossCityFlag: 'N',
    propertyCertificateNumber: '2019-004512',
  };
  const leased = { invoice_type: RECEIPT.digitalSpecialVat, specific_feature: 'Property lease' };
  return [
    invoice(state, 318, 'Old Town Printers', { abnormal_status: '20' }),
    invoice(state, 424, 'Bright Lamp Events', { abnormal_status: '30' }),
    invoice(state, 84.8, 'Bay Noodle House', { invoice_type: RECEIPT.blockchain }),
    invoice(state, 848, 'Harbour Road Estates', leased, { VCode: '031002500111', EstateLeaseDetail: [lease] }),
    ...ofTravel(state),
    ofTwelveLines(state),
  ];
}
