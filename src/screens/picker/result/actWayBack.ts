import { t } from '@/i18n';
import { editAtPlace } from '@/services/document/placeEdit';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import { readWayBack, type Choice, type OpenerParams, type PickerKind } from './readWayBack';

/** Takes a choice where its opener wants it. The picker stays open when there is no way, or an edit fails. */
export async function returnChoice(navigator: Navigator, picker: PickerKind, params: OpenerParams, choice: Choice) {
  const way = readWayBack(picker, params, choice);
  switch (way.kind) {
    case 'handBack':
      // The result was checked against its target when the way was made.
      return navigator.handBack(way.target, way.result as never);
    case 'engineEdit': {
      const writing = editAtPlace(params, [{ path: way.path, value: way.value }]);
      if (await (way.busy ? withBusy(writing, t('HUD.Processing')) : writing)) navigator.goBack();
      return;
    }
    case 'approvalNote': {
      const { type, application_column_name } = params;
      const texts = { title: t('ApprovalNote.title'), actionTitle: t('button.done') };
      return navigator.push('ApprovalNote', {
        extraInfo: { ...texts, selected: way.selected, type, application_column_name },
        Root: way.Root,
        NegativeActionFlag: false,
        ModalFlag: true,
        AddApproverFlag: true,
      });
    }
    case 'stay':
      return;
  }
}
