/** The ways out of the editor. Each first takes what is being typed, and waits for every edit. */
import type { ClaimHeader } from '@contract/claim';
import { editAttachmentCategories } from '@/components/columns/attachments';
import { t } from '@/i18n';
import { _HandleError_, agreesToLoseChanges, confirm } from '@/services/alerts';
import { editDocument, settle } from '@/services/document/editing';
import { openNewLine } from '@/services/document/opening';
import { _NetworkError_, showFailureOf } from '@/services/failures';
import { commit, keepEntries } from '../bridge/edit';
import { generateLineOption } from '../bridge/option';
import { unbind } from '../cards/actCards';
import { formOf } from '../form/lineForm';
import { leave } from '../screen/leave';
import type { LineScreen } from '../screen/types';
import { findLineProblem, type LineProblem } from './readProblem';

/** An edit that fails meanwhile keeps the user here, to enter it again. Only back leaves all the same. */
function whenSettled(screen: LineScreen, work: () => unknown, { evenIfFailed = false } = {}): Promise<void> {
  return screen
    .exclusively(async () => {
      const wentThrough = await settle();
      // The assistant may have removed the line meanwhile, and the editor with it.
      if (screen.isOpen && screen.navigator.isFocused() && (wentThrough || evenIfFailed)) await work();
    })
    .catch(_NetworkError_);
}

/** Back keeps what was entered, unchecked. Only a batch is dropped with its template, so the user is asked. */
export function goBack(screen: LineScreen): Promise<void> {
  const keepAndLeave = async () => {
    if (screen.params.BatchAddFlag && !(await agreesToLoseChanges())) return;
    keepEntries(screen);
    leave(screen);
  };
  return whenSettled(screen, keepAndLeave, { evenIfFailed: true });
}

export function saveLine(screen: LineScreen): Promise<void> {
  return whenSettled(screen, () => {
    const problem = findLineProblem(screen);
    if (problem) return void showProblem(screen, problem);
    commit(screen);
    leave(screen);
  });
}

async function showProblem(screen: LineScreen, { title, invalidColumnNames, remedy }: LineProblem): Promise<void> {
  if (invalidColumnNames) screen.setState({ invalidColumnNames });
  if (remedy?.kind === 'remove_expense') {
    if (await confirm({ title, confirmText: t('button.remove'), destructive: true }))
      await unbind(screen, 'expense_id');
    return;
  }
  const column = remedy && screen.columns.hash[remedy.columnName];
  if (!column) return _HandleError_(title);
  _HandleError_(title, '', t('button.edit'), () =>
    showFailureOf(editAttachmentCategories(formOf(screen), column, true)),
  );
}

/** Commits the line unchecked, and opens a new one of its type. */
export function addAnotherLine(screen: LineScreen): Promise<void> {
  return whenSettled(screen, async () => {
    commit(screen);
    const edits = [{ path: 'claim_line/__NEXT__/type_id', value: screen.line.type_id }];
    const option = (claim: ClaimHeader) => generateLineOption(screen, claim);
    await openNewLine(
      screen.navigator,
      { place: 'line', edits, option },
      { Root: screen.params.Root, addNewFlag: true },
    );
  });
}

/** The line here is only their template, and never part of the document. */
export function batchAddLines(screen: LineScreen): Promise<void> {
  return whenSettled(screen, async () => {
    const { lease, line, params } = screen;
    const { custom_application_column_name: name = '', custom_selected = [] } = params;
    const edits = custom_selected.map((value) => ({ path: 'custom_line/__NEXT__', value: { ...line, [name]: value } }));
    if (await editDocument({ place: 'main', edits, lease })) leave(screen);
  });
}
