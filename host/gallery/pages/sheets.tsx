/*
 * Opens two kinds of sheet from a button bar and lists in the section title which entries were
 * pressed, then shows a second bar that is overfilled to test its layout. The sheets come from the
 * modal hook; their handlers write back to the state of this page.
 */
import { useState } from 'react';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { Specimen } from '../Specimen';

export default function SheetsPage() {
  const { openModal, showActionSheet } = useModal();
  const [pressed, setPressed] = useState<string[]>([]);
  // Builds a handler for one name. The updater form matters because an open sheet can hold a
  // handler from an earlier render, and it must still append to the latest list. Repeated presses
  // are kept as repeats.
  const note = (name: string) => () => setPressed((before) => [...before, name]);

  // The last three tiles have no onPress, so they add nothing to the title, and the very last has
  // no icon either.
  const offerTiles = () =>
    openModal([
      { name: 'Share', icon: 'BottomActionShare', onPress: note('Share') },
      { name: 'Withdraw', icon: 'BottomActionWithdraw', onPress: note('Withdraw') },
      { name: 'Unlink the documents', icon: 'BottomActionClaimUnlink' },
      { name: 'Delete', icon: 'BottomActionDelete' },
      { name: 'No icon' },
    ]);

  // Mixes a plain, a disabled and a destructive row. Cancelling is noted like a press, while
  // Delete has no handler of its own.
  const offerRows = () =>
    showActionSheet({
      title: 'Hotel in Hangzhou',
      options: [
        { name: 'Copy', onPress: note('Copy') },
        { name: 'Split', disabled: true },
        { name: 'Delete', destructive: true },
      ],
      onCancel: note('Cancel'),
    });

  // Joining an empty list gives an empty string, which is falsy, so the title reads "nothing"
  // until the first press.
  return (
    <>
      <Specimen title={`Sheets. Pressed: ${pressed.join(', ') || 'nothing'}`}>
        <ClaimActionButton
          actions={[
            { title: 'Tiles', look: 'secondary', onPress: offerTiles },
            { title: 'Rows', look: 'secondary', onPress: offerRows },
          ]}
        />
      </Specimen>
      <Specimen title="More extra actions than fit; a disabled button; a title that is too long">
        <ClaimActionButton
          extraActions={[
            { title: 'Add', iconInfo: { source: 'BottomActionAdd' } },
            { title: 'Import expenses and receipts', iconInfo: { source: 'BottomActionImport' } },
            { title: 'Scan', iconInfo: { source: 'BottomActionScan' }, disable: true },
            { title: 'Share', iconInfo: { source: 'BottomActionShare' } },
            { title: t('button.more'), iconInfo: { source: 'BottomActionMore' } },
          ]}
          actions={[
            { title: t('button.save'), positive: false },
            { title: t('button.confirm'), disable: true },
            { title: 'Approve and go to the next', iconInfo: { source: 'BottomActionApprove' } },
          ]}
        />
      </Specimen>
    </>
  );
}
