/** What comes back from child screens and from the host's pickers. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ValueChangeEvent } from '@contract/host';
import { generateDisplayKey } from '@/common/columns/keys';
import { asList, asRecord } from '@/common/json';
import { takeCategories } from '@/components/columns/attachments';
import { isCredentialColumn } from '@/components/columns/credentials';
import { takeListAnswer } from '@/components/columns/hostAnswer';
import { t } from '@/i18n';
import { editEveryCopy } from '@/services/document/editing';
import { forgetTypedExpenses } from '@/services/document/expenses';
import { withBusy } from '@/services/host/hud';
import type { HandBack, ModifyParams } from '@/services/navigation';
import { store } from '@/store';
import { updateGlobalDisplayInfoAction } from '@/store/actions';
import { editLine, fieldEdits, setFields } from '../bridge/edit';
import { isViewOnly } from '../facts/mode';
import { takesValueFor } from '../facts/rights';
import { formOf } from '../form/lineForm';
import { setLinkLine, takeBookLink, takeLinkAnswer } from '../links/actLinks';
import type { LineScreen } from '../screen/types';

const processing = (work: Promise<unknown>) => withBusy(work, t('HUD.Processing'));

/**
 * The flags are checked one after the other, so one result can carry several changes. Each is
 * awaited before the next begins, which keeps their edits in this order. A line open for viewing
 * takes none of them.
 */
export async function takeHandBack(screen: LineScreen, result: HandBack<'LineDetail'>): Promise<void> {
  if (isViewOnly(screen)) return;
  const { application_column_name: name = '', attachments } = result;
  if (result.LinkLineFlag)
    await setLinkLine(screen, result.link_header_id, result.line_header_type_id, result.link_line_id);
  // An empty or unknown name finds no column, and the categories are then skipped.
  const column = screen.columns.hash[name];
  if (result.AttachmentCategoryEditFlag && column) await takeCategories(formOf(screen), column, attachments);
  if (result.ModifyFlag) await processing(takePickedValue(screen, result.ModifyParams ?? {}));
  if (result.LinkDocumentBookFlag) await processing(takeBookLink(screen, result));
}

/**
 * Gives an edit for each claim line with this expense, advances excepted. For expense 7 with pay
 * method 3 and lines of the expenses 7, 7 (an advance) and 8, the result is one edit,
 * claim_line/0/pay_method_id = 3. The index is a position in the claim passed in, so the edits fit
 * that copy alone.
 */
function payMethodEdits(claim: ClaimHeader, { expense_id, pay_method_id }: UnknownRecord): ClaimModification[] {
  return (claim.claim_line ?? []).flatMap((line, index) =>
    line.expense_id === expense_id && line.internal_type !== 'advance'
      ? [{ path: `claim_line/${index}/pay_method_id`, value: pay_method_id }]
      : [],
  );
}

async function takePickedValue(screen: LineScreen, picked: ModifyParams): Promise<unknown> {
  const { application_column_name: name, new_value } = picked;
  if (!name || !takesValueFor(screen, name)) return undefined;
  // Kept as a function, so that the edits are worked out when editLine calls it and not before.
  const own = () => fieldEdits(screen, { [name]: new_value });
  const expense = name === 'expenses' ? asRecord(new_value) : {};
  // The plain path: another column, an expense without a pay method, or one whose pay method the
  // line has already. Only the picked value is written then.
  if (!expense['expense_id'] || !expense['pay_method_id'] || expense['pay_method_id'] === screen.line.pay_method_id)
    return editLine(screen, own);

  // The server has the expense's new pay method already, so every copy of the document takes it, committed or not.
  const shared = (claim: ClaimHeader) => payMethodEdits(claim, expense);
  forgetTypedExpenses(screen.claim);
  // The line's own edits and the shared ones go in one run here. The other copies get the shared
  // edits alone, computed anew for each claim because its lines may stand at other positions.
  return Promise.all([
    editLine(screen, (claim) => [...own(), ...shared(claim)]),
    editEveryCopy(['main', 'working'], shared, screen.lease),
  ]);
}

/**
 * An answer may bring a display text, a value or both. The text is stored first, under a key made
 * of column type, value and list name, so that it can be found once the value is in the line.
 */
export async function takeHostAnswer(screen: LineScreen, { display, value }: ValueChangeEvent): Promise<void> {
  if (display) {
    const key = generateDisplayKey(display.column_type, display.value, display.lov_name);
    store.dispatch(updateGlobalDisplayInfoAction({ [key]: display.display_info }));
  }
  if (value) await setLineValues(screen, value);
}

/** The first key decides: a list or a link comes alone, all other values are written in one run. */
function setLineValues(screen: LineScreen, values: UnknownRecord): Promise<unknown> | undefined {
  const [name] = Object.keys(values);
  if (!name || !takesValueFor(screen, name)) return undefined;
  // The answer may be a list or a single id; the first one is bound.
  if (name === 'expense_id') return bindExpense(screen, asList(values[name])[0]);
  if (name === 'link_document') return takeLinkAnswer(screen, values[name]);

  const column = screen.columns.hash[name];
  // takeListAnswer returns nothing for a column whose answer isn't a list of its own. All the
  // values are then written as plain fields.
  const list = takeListAnswer(formOf(screen), column, values[name]);
  if (!list) return setFields(screen, values);
  // A recognition has a busy display of its own.
  return column && isCredentialColumn(column) ? list : processing(list);
}

/**
 * An empty id leaves the line as it is and doesn't unbind its expense. The typed expenses are
 * forgotten before the write, as in takePickedValue.
 */
async function bindExpense(screen: LineScreen, expense_id: unknown): Promise<void> {
  if (!expense_id) return;
  forgetTypedExpenses(screen.claim);
  await setFields(screen, { expense_id });
}
