/*
 * Draws one section of the invoice from its cell: a heading where the cell has a title, then a
 * body chosen by the cell's key. The key also tells the compiler which data the cell carries, so
 * the branches pass it on without casts. Sales lines skip both steps because they draw their own
 * heading. The screen travels along for the parts that act on the receipt, and the claim comes
 * loaded from the caller.
 */
import { StyleSheet, View } from 'react-native';
import type { ClaimHeader } from '@contract/claim';
import { BLOCKCHAIN_INVOICE_TYPE } from '@/components/UIComponent/expense/receiptTypes';
import { Button, ink, space, Text } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import type { Load } from '@/services/loading/useLoad';
import { ClaimCard } from '../receipt/sections/ClaimSection';
import { Flights } from '../receipt/sections/FlightSection';
import { SellerChip } from '../receipt/sections/Notices';
import { askBuyerTaxCode, type InvoiceScreen } from './actInvoice';
import { AttachmentCards, Comments, TripsCard } from './Additions';
import type { VatCell } from './readCells';
import type { InvoiceRow } from './readRows';
import type { Passage } from './readTravel';
import { SalesLines } from './SalesLines';

/**
 * The claim arrives beside the cell because a 'Claim' cell carries no data of its own.
 */
interface VatCellItemProps {
  cell: VatCell;
  screen: InvoiceScreen;
  claim: Load<ClaimHeader | undefined>;
}

export function VatCellItem(props: VatCellItemProps) {
  const { cell, screen } = props;
  // The heading of this section is a toggle tied to the list's expanded state, so SalesLines takes
  // the title itself. Body has no case for this key and would draw nothing.
  if (cell.key === 'Items') return <SalesLines title={cell.title} lines={cell.data} />;
  return (
    <>
      {cell.title !== '' && <Heading cell={cell} screen={screen} />}
      <Body {...props} />
    </>
  );
}

/**
 * The flag that asks for a separator is set by readCells for the printed sections alone, so it
 * also serves to choose between a large bold title and a plain one. The edit button needs both the
 * buyer section and a blockchain invoice.
 */
function Heading({ cell: { key, title, separatorVisibleFlag: isPrinted }, screen }: Omit<VatCellItemProps, 'claim'>) {
  const { receipt } = screen;
  return (
    <View style={styles.heading}>
      <Text role="heading" size={isPrinted ? 'title' : 'body'} weight={isPrinted ? 'bold' : 'regular'}>
        {title}
      </Text>
      {key === 'Saler' && <SellerChip receipt={receipt} style={styles.control} />}
      {key === 'Buyer' && receipt.invoice_type === BLOCKCHAIN_INVOICE_TYPE && (
        <Button
          title={t('button.edit')}
          look="secondary"
          compact
          onPress={() => askBuyerTaxCode(screen)}
          style={[styles.control, styles.atEnd]}
        />
      )}
    </View>
  );
}

/**
 * The switch is on cell.key, not on a key taken out beforehand together with the data, so that
 * each case narrows cell.data to its own type. Keys whose data is drawn alike share a case. Lists
 * are returned bare, and the section around them spaces their items.
 */
function Body({ cell, screen, claim }: VatCellItemProps) {
  switch (cell.key) {
    case 'BaseElement':
      return <Grid rows={cell.data} stacked />;
    case 'Summary':
    case 'DetailInfo':
      return <Grid rows={cell.data} />;
    case 'Buyer':
    case 'Saler':
    case 'EstateLeaseDetail':
      return cell.data.map((row) => <Labelled key={row.key} row={row} />);
    case 'PassengerTransportationDetail':
      return cell.data.map((passage, index) => <PassageLines key={index} {...passage} />);
    case 'FlightDetail':
      return <Flights rows={cell.data} />;
    case 'Comments':
      return <Comments screen={screen} stored={cell.data} />;
    case 'Trips':
      return <TripsCard screen={screen} {...cell.data} />;
    case 'Attachments':
    case 'DigitalAttachments':
      return <AttachmentCards attachments={cell.data} />;
    case 'Claim':
      return <ClaimCard load={claim} />;
    case 'Description':
      return (
        <Text size="caption" color={ink.muted}>
          {cell.data}
        </Text>
      );
    default:
      return null;
  }
}

/**
 * The value is nested in the outer text, so title and value wrap as one paragraph and can be
 * selected together. Grid puts two spaces between them, as in "Net Amount  1,234.50"; the other
 * sections add nothing.
 */
function Labelled({ row: { title, value }, between = '' }: { row: InvoiceRow; between?: string }) {
  return (
    <Text selectable>
      {title + between}
      <Text color={ink.soft}>{value}</Text>
    </Text>
  );
}

/** Two rows to a line; a long one takes a line of its own. */
function Grid({ rows, stacked }: { rows: InvoiceRow[]; stacked?: boolean }) {
  // Stacked rows set the title above its value, and just the value is selectable there. The row's
  // key is the React key, so it must be unique within the list.
  return (
    <View style={styles.grid}>
      {rows.map((row) => (
        <View key={row.key} style={styles.gridRow}>
          {stacked ? (
            <>
              <Text size="title">{row.title}</Text>
              <Text selectable color={ink.soft}>
                {row.value}
              </Text>
            </>
          ) : (
            <Labelled row={row} between="  " />
          )}
        </View>
      ))}
    </View>
  );
}

function PassageLines({ journey, passenger, route }: Passage) {
  return (
    <View>
      <Text>{journey}</Text>
      <Text color={ink.soft}>{passenger}</Text>
      <Text color={ink.soft}>{route}</Text>
    </View>
  );
}

/**
 * A grid row takes at least half the width and at most all of it, so two short rows share a line
 * and a longer one wraps. The negative right margin makes up for the gutter of the last column:
 * with a section 300 wide and a gutter of 12, the grid is 312 wide, each half is 156, and the
 * texts get 144 each with 12 between them.
 */
const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  // The area that takes the touch doesn't make the heading higher than the others.
  control: { marginVertical: -space.sm, marginRight: 0 },
  atEnd: { marginLeft: 'auto' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: space.sm, marginRight: -space.md },
  gridRow: { minWidth: '50%', maxWidth: '100%', paddingRight: space.md },
});
