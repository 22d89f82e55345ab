/*
 * Lists the header types, narrowed by a search text and by the caller's `types`, and opens a new
 * claim of the type that is pressed. The types come from the store; they are fetched only while it
 * holds none, and the result goes back through `storeHeaderTypes`. A caller can redirect the new
 * claim with `Path` and `Root`.
 */
import { useEffect, useState } from 'react';
import { Icon } from '@/components/UIComponent/foundation';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { showFailureOf } from '@/services/failures';
import { logEvent } from '@/services/host/analytics';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { fetchHeaderTypes, storeHeaderTypes } from '@/services/setup/headerTypes';
import { useAppSelector } from '@/store';
import { readHeaderTypeSections } from './readTypeRows';
import { TypeHeading, TypeList, TypeRow } from './TypeList';

/** The New tab, and the screen on which others let the user choose among a few types. */
export function HeaderTypePicker({ params: { types, createProps = '', Root, Path } }: ScreenProps<'HeaderTypePicker'>) {
  const navigator = useNavigator();
  const headerTypes = useAppSelector((state) => state.globalConfigReducer.global_header_types);
  const [search, setSearch] = useState('');

  // Runs once per mount, so coming back to the tab does not log another view.
  useEffect(() => logEvent('home_header_type_picker_viewed'), []);
  // An empty store alone does not keep the loading view up: once the load is `ready`, the list is
  // shown even if no types came.
  const missing = headerTypes.list.length === 0;
  const load = useLoad({ load: fetchHeaderTypes, enabled: missing, busy: true, onLoaded: storeHeaderTypes });
  // The tab stays mounted, so a load that failed is tried again whenever the user comes back.
  useOnFocus(() => showFailureOf(load.status === 'failed' && load.reload()));

  // Without a `Root` the new claim belongs to `MainTab` and gets `GoBackFlag`; a caller that names
  // its own root does not get that flag.
  function create(headerTypeId: number | undefined) {
    navigator.push(Path ?? 'ClaimMain', {
      headerTypeId,
      createProps,
      CreateNewFlag: true,
      Root: Root ?? 'MainTab',
      GoBackFlag: !Root,
    });
  }

  return (
    <ScreenFrame>
      {missing && load.status !== 'ready' ? (
        <Loaded load={load} placeholder={null} />
      ) : (
        <TypeList
          sections={readHeaderTypeSections(headerTypes, search, types)}
          onSearch={setSearch}
          renderHeading={({ title }) => <TypeHeading title={title} />}
          renderType={(type) => (
            <TypeRow
              type={type}
              fallbackPicture="ico_basic"
              testID={`HEADER_TYPE_${type.type_id}`}
              onPress={() => create(type.type_id)}
            >
              <Icon name="ArrowRightGray" size={16} />
            </TypeRow>
          )}
        />
      )}
    </ScreenFrame>
  );
}
