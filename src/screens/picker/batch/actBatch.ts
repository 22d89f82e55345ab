/** Picked values become custom lines, one each. */
import type { Id } from '@contract/base';
import { editDocument, type DocumentEdit } from '@/services/document/editing';
import { openNewLine } from '@/services/document/opening';
import { _NetworkError_ } from '@/services/failures';
import type { Navigator, ReturnTo } from '@/services/navigation';

export interface CustomBatch extends Pick<DocumentEdit, 'option'> {
  customTypeId: unknown;
  /** The column that takes the values. */
  name: string;
  values: readonly Id[];
  Root?: ReturnTo;
}

export async function addCustomLines(navigator: Navigator, { customTypeId, name, values, Root }: CustomBatch) {
  const edits = values.map((value) => ({
    path: 'custom_line/__NEXT__',
    value: { type_id: customTypeId, [name]: value },
  }));
  const added = await editDocument({ place: 'main', edits, into: ['working', 'main'] }).catch(_NetworkError_);
  if (added && Root) navigator.handBack(Root);
}

/** Opens the line editor on a template, which it copies for every value. Nothing else ever holds that line. */
export async function editCustomLines(navigator: Navigator, batch: CustomBatch): Promise<void> {
  const { customTypeId, name, values, option, Root = navigator.topClaim() } = batch;
  const edits = [{ path: 'custom_line/__NEXT__/type_id', value: customTypeId }];
  await openNewLine(
    navigator,
    { place: 'main', path: 'custom_line', edits, option },
    { Root, custom_application_column_name: name, custom_selected: values, BatchAddFlag: true },
  ).catch(_NetworkError_);
}
