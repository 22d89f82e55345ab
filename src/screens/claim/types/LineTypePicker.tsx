/*
 * Shows line types under collapsible category headings and writes the picked one into a claim's
 * working line. The search text and the pressed headings are local state, and the sections are
 * read anew from them on each render. A pick waits for the edit to finish before it moves on: to
 * the Push screen if one is given, else to the Navi screen, else back.
 */
import { useState } from 'react';
import type { LineType } from '@contract/config';
import { isYes } from '@/common/json';
import { Icon, Touchable } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { editDocument } from '@/services/document/editing';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { useNavigator, useOnFocus, type ScreenParams, type ScreenProps } from '@/services/navigation';
import { getPreferences } from '@/services/preferences';
import { useTheme } from '@/store';
import { readLineTypeSections } from './readTypeRows';
import { TypeHeading, TypeList, TypeRow } from './TypeList';

/** Leaves the result as the working line. The document itself changes only when the line editor commits. */
function giveLineType({ claim, currentIndex = -1, addNewFlag }: ScreenParams<'LineTypePicker'>, typeId: number) {
  // A negative or absent index means a line that doesn't exist yet, so the path uses __NEXT__ and
  // the result goes by the last place. Index 2 gives claim_line/2/type_id and 2. Path and index
  // have to name the same line.
  const isNew = currentIndex < 0;
  return editDocument({
    place: addNewFlag ? 'main' : 'line',
    claim,
    edits: [{ path: `claim_line/${isNew ? '__NEXT__' : currentIndex}/type_id`, value: typeId }],
    into: [{ path: 'claim_line', index: isNew ? 'last' : currentIndex }],
  });
}

/** Chooses the type of a new claim line, or another type for the line being edited. */
export function LineTypePicker({ params }: ScreenProps<'LineTypePicker'>) {
  const { types, addNewFlag = false, Root, Push, Navi } = params;
  const navigator = useNavigator();
  const { primary } = useTheme().theme;
  const [search, setSearch] = useState('');
  const [busy, setBusy] = useState(false);
  // Read once on mount, so a later change of the preference doesn't fold headings while the user
  // is looking at them.
  const [startsCollapsed] = useState(() => isYes(getPreferences()['mobile_line_type_default_collapse_all']));
  // Holds just the headings that were pressed; the others follow startsCollapsed. The map is
  // replaced and not altered, because React skips an update that sets the same object.
  const [toggled, setToggled] = useState<ReadonlyMap<string, boolean>>(new Map());
  const isCollapsed = (category: string) => toggled.get(category) ?? startsCollapsed;

  // After a successful pick busy stays true, so the rows remain disabled while the next screen
  // opens. Coming back to this screen frees them.
  useOnFocus(() => setBusy(false));

  async function pick({ type_id, type: TypeTitle }: LineType) {
    setBusy(true);
    try {
      await withBusy(giveLineType(params, type_id), t('HUD.Processing'));
    } catch (failure) {
      // A failed edit leaves the user here with no new focus event, so the rows have to be freed
      // by hand.
      setBusy(false);
      return _NetworkError_(failure);
    }
    // The user may have left during the edit, and navigating now would disturb the screen they
    // went to.
    if (!navigator.isFocused()) return;
    const onward = { addNewFlag, TypeTitle, Root };
    if (Push) navigator.push(Push, onward);
    else if (Navi) navigator.navigate(Navi, onward);
    else navigator.goBack();
  }

  // A collapsed section keeps its heading and loses its rows. This holds during a search too, so a
  // match can sit under a closed heading.
  return (
    <ScreenFrame>
      <TypeList
        sections={readLineTypeSections(types, search).map((section) =>
          isCollapsed(section.key) ? { ...section, data: [] } : section,
        )}
        onSearch={setSearch}
        renderHeading={({ key, title }) => (
          <Touchable
            aria-expanded={!isCollapsed(key)}
            onPress={() => setToggled(new Map(toggled).set(key, !isCollapsed(key)))}
          >
            <TypeHeading title={title}>
              <Icon name={isCollapsed(key) ? 'HeaderShow' : 'HeaderDismiss'} size={16} color={primary} />
            </TypeHeading>
          </Touchable>
        )}
        renderType={(type) => (
          <TypeRow type={type} testID={`LINE_TYPE_${type.type_id}`} disabled={busy} onPress={() => pick(type)} />
        )}
      />
    </ScreenFrame>
  );
}
