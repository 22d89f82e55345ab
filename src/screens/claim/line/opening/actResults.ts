/** What comes back from child screens and from the host's pickers. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ValueChangeEvent } from '@contract/host';
import { generateDisplayKey } from '@/common/columns/keys';
import { asList, asRecord } from '@/common/json';
import { t } from '@/i18n';
import { editDocument } from '@/services/document/editing';
import { forgetTypedExpenses } from '@/services/document/expenses';
import { readSlot, writeMain, writeWorking } from '@/services/document/slots';
import { isLiveHandle } from '@/services/engine';
import { withBusy } from '@/services/host/hud';
import type { HandBack, ModifyParams } from '@/services/navigation';
import { store } from '@/store';
import { updateGlobalDisplayInfoAction } from '@/store/actions';
import { takeAttachments } from '../../columns/attachmentTyping';
import { isCredentialColumn, recogniseCredential } from '../../columns/credentials';
import { editLine, setFields } from '../bridge/edit';
import { isViewOnly } from '../facts/mode';
import { isLineEditable } from '../facts/rights';
import { formOf, generateModification } from '../form/lineForm';
import { setLinkLine, takeBookLink, takeLinkAnswer } from '../links/actLinks';
import type { LineScreen } from '../screen/types';

const processing = (work: Promise<unknown>) => withBusy(work, t('HUD.Processing'));

export async function takeHandBack(screen: LineScreen, result: HandBack): Promise<void> {
  if (isViewOnly(screen)) return;
  const { application_column_name: name, attachments = [] } = result;
  if (result.LinkLineFlag)
    await setLinkLine(screen, result.link_header_id, result.line_header_type_id, result.link_line_id);
  if (result.AttachmentCategoryEditFlag && name) await setFields(screen, { [name]: attachments });
  // A map page opens on a read-only line too, and must not change it.
  if (result.ModifyFlag && isLineEditable(screen)) await processing(takePickedValue(screen, result.ModifyParams ?? {}));
  if (result.LinkDocumentBookFlag) await processing(takeBookLink(screen, result));
}

function payMethodEdits(claim: ClaimHeader, { expense_id, pay_method_id }: UnknownRecord): ClaimModification[] {
  return (claim.claim_line ?? []).flatMap((line, index) =>
    line.expense_id === expense_id && line.internal_type !== 'advance'
      ? [{ path: `claim_line/${index}/pay_method_id`, value: pay_method_id }]
      : [],
  );
}

function takePickedValue(screen: LineScreen, picked: ModifyParams): Promise<unknown> {
  const own = () => generateModification(screen, picked, picked.new_value);
  const expense = picked.application_column_name === 'expenses' ? asRecord(picked.new_value) : {};
  if (!expense.expense_id || !expense.pay_method_id || expense.pay_method_id === screen.line.pay_method_id)
    return editLine(screen, own);

  // The server has the expense's new pay method already, so every copy of the document takes it, committed or not.
  const shared = (claim: ClaimHeader) => payMethodEdits(claim, expense);
  const carryInto = (slot: 'main' | 'working') => {
    const { claim = {}, engine } = readSlot(slot);
    if (!isLiveHandle(engine) || shared(claim).length === 0) return undefined;
    return editDocument({ from: slot, edits: shared, write: slot === 'main' ? writeMain : writeWorking });
  };
  forgetTypedExpenses(screen.claim);
  return Promise.all([
    editLine(screen, (claim) => [...own(), ...shared(claim)]),
    carryInto('main'),
    carryInto('working'),
  ]);
}

export async function takeHostAnswer(screen: LineScreen, { display, value }: ValueChangeEvent): Promise<void> {
  if (display) {
    const key = generateDisplayKey(display.column_type, display.value, display.lov_name);
    store.dispatch(updateGlobalDisplayInfoAction({ [key]: display.display_info }));
  }
  if (value && !isViewOnly(screen)) await setLineValues(screen, value);
}

/** The first key decides: lists and links come alone, as JSON text; all other values are written in one run. */
async function setLineValues(screen: LineScreen, values: UnknownRecord): Promise<unknown> {
  const [first] = Object.entries(values);
  if (!first) return undefined;
  const [name, value] = first;
  if (name === 'expense_id') return bindExpense(screen, asList(value)[0]);

  const column = screen.columns.hash[name];
  const form = formOf(screen);
  if (column?.column_type === 'attachments') return processing(takeAttachments(form, column, value));
  if (column?.column_type === 'cities') return processing(form.write(column, () => asList(value)));
  if (column && isCredentialColumn(column)) return recogniseCredential(form, column, value);
  return name === 'link_document' ? takeLinkAnswer(screen, value) : setFields(screen, values);
}

async function bindExpense(screen: LineScreen, expense_id: unknown): Promise<void> {
  if (!expense_id) return;
  forgetTypedExpenses(screen.claim);
  await setFields(screen, { expense_id });
}
