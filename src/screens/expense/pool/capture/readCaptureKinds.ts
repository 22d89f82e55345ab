/** The ways in which the company lets its people add an expense. */
import type { ExpenseImportType } from '@contract/api/expenses';
import type { UnknownRecord } from '@contract/base';
import { ExpenseImportTypeEnum as Kind } from '@/common/enums';
import { isYes } from '@/common/json';

export interface CaptureKind {
  code: Kind;
  title?: string;
}

export interface CaptureSetup {
  entrances: readonly ExpenseImportType[];
  /** The profile code "invoice". */
  invoiceProfile: UnknownRecord;
  /** The company's `invoice_setup`. */
  invoiceSetup: UnknownRecord;
}

/** The kinds behind each entrance code, in the order of the menu. */
const KINDS = {
  scan_mobile: [Kind.QRScan],
  ocr: [Kind.OCR, Kind.FileOCR],
  wechat: [Kind.Wechat],
  customs: [Kind.InvCustoms],
  alipay: [Kind.Alipay],
  didi: [Kind.Didi],
  international: [Kind.International, Kind.InternationalFile],
  manual: [Kind.Manual],
};
type Entrance = keyof typeof KINDS;

const ENTRANCES = Object.keys(KINDS) as Entrance[];
/** A company's purchases don't come from an employee's own accounts. */
const PERSONAL_PLATFORMS: readonly Entrance[] = ['wechat', 'alipay', 'didi'];

function fromServer({ entrances }: CaptureSetup, purchase: boolean): CaptureKind[] {
  const offered = entrances.filter(
    ({ enabled_flag, entrance_type }) => isYes(enabled_flag) && entrance_type === (purchase ? 'purchase' : 'expense'),
  );
  return ENTRANCES.flatMap((entrance) => {
    const entry = offered.find(({ entrance_code }) => entrance_code === entrance);
    const title = entrance === 'international' ? entry?.description : undefined;
    return entry ? KINDS[entrance].map((code) => ({ code, title })) : [];
  });
}

function isOnByDefault(entrance: Entrance, { invoiceProfile, invoiceSetup }: CaptureSetup, purchase: boolean): boolean {
  if (entrance === 'international' || (purchase && PERSONAL_PLATFORMS.includes(entrance))) return false;
  if (Object.keys(invoiceProfile).length > 0) return isYes(invoiceProfile[`${purchase ? 'pi' : 'inv'}_${entrance}`]);
  if (entrance === 'scan_mobile') return invoiceSetup['invoice_scan'] !== 'N';
  if (entrance === 'ocr') return invoiceSetup['invoice_ocr'] !== 'N';
  return entrance !== 'customs';
}

/** The server's entrances decide; without any the profile, and without that the company's setup. */
export function readCaptureKinds(setup: CaptureSetup, purchase = false): CaptureKind[] {
  const configured = fromServer(setup, purchase);
  if (configured.length > 0) return configured;
  const defaults = ENTRANCES.filter((entrance) => isOnByDefault(entrance, setup, purchase));
  return defaults.flatMap((entrance) => KINDS[entrance].map((code) => ({ code })));
}
