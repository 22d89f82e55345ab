import { useEffect, useState } from 'react';
import { DocumentTypeEnum } from '@/common/enums';
import { isYes } from '@/common/json';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { TabStrip } from '@/components/UIComponent/kit/TabStrip';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useHandBack, type ScreenProps } from '@/services/navigation';
import { refreshProfile } from '@/services/preferences';
import { fetchHeaderTypes, headerTypesMissing, storeHeaderTypes } from '@/services/setup/headerTypes';
import { store, useAppSelector } from '@/store';
import { DocumentList } from '../list/DocumentList';
import { useCardActions } from '../list/useCardActions';
import { useFilterColumns } from './useFilterColumns';
import { useSegments } from './useSegments';

/** The home screen has loaded these, unless the line was bad then. The lists can do without them. */
function loadWhatIsMissing(): void {
  const profileMissing = store.getState().baseDataReducer.profile.company_interface === undefined;
  showFailureOf(
    Promise.allSettled([
      profileMissing && refreshProfile(),
      headerTypesMissing() && fetchHeaderTypes().then(storeHeaderTypes),
    ]),
  );
}

/** The user's own documents, and those that colleagues have shared. */
export function MyDocuments({ name }: ScreenProps<'MyDocuments'>) {
  const types = useAppSelector((state) => state.globalConfigReducer.global_header_types);
  const [segment, setSegment] = useState<DocumentTypeEnum>('Pending');
  const [filters, setFilters] = useState<Partial<Record<DocumentTypeEnum, FilterResult>>>({});
  const columns = useFilterColumns();
  const { list, badges } = useSegments(segment, filters[segment]);
  const { act, drawer } = useCardActions(name, list.reload);

  useEffect(loadWhatIsMissing, []);
  useHandBack<'MyDocuments'>(({ RefreshFlag }) => RefreshFlag && list.reload());

  const canShare = types.list.some((id) => isYes(types.hash[id]?.share_flag));
  const segments = Object.values(DocumentTypeEnum).filter((offered) => canShare || offered !== 'Share');
  return (
    <ScreenFrame>
      <TabStrip
        tabs={segments}
        shown={segment}
        titleOf={(tab) => t(`claim.MyDocument.${tab}`)}
        countOf={(tab) => badges[tab]}
        onPick={setSegment}
      />
      <SmartFilter
        source="myDocuments"
        segment={segment}
        columns={columns}
        preferenceSetting
        onFilter={(result) => setFilters((known) => ({ ...known, [segment]: result }))}
      >
        <DocumentList
          key={segment}
          {...{ list, types, act }}
          Root={name}
          shared={segment === 'Share'}
          emptyText={t(`claim.MyDocument.No${segment}Document`)}
        />
        {drawer}
      </SmartFilter>
    </ScreenFrame>
  );
}
