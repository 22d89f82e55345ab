/*
 * Puts the tabs, the filter bar and the cards of the user's documents on one screen. The chosen
 * segment and the filter result kept for it go to useSegments, whose list feeds the cards and
 * whose badges feed the tabs. One reload serves both the card actions and a screen that hands back
 * RefreshFlag.
 */
import { useState } from 'react';
import { DocumentTypeEnum } from '@/common/enums';
import { isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { TabStrip } from '@/components/UIComponent/kit/TabStrip';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, type ScreenProps } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector } from '@/store';
import { DocumentList } from '../list/DocumentList';
import { useCardActions } from '../list/useCardActions';
import { useFilterColumns } from './useFilterColumns';
import { useSegments } from './useSegments';

/** The user's own documents, and those that colleagues have shared. */
export function MyDocuments({ name }: ScreenProps<'MyDocuments'>) {
  const types = useAppSelector((state) => state.globalConfigReducer.global_header_types);
  const [segment, setSegment] = useState<DocumentTypeEnum>('Pending');
  // Each segment keeps its own result, so a filter set in one tab does not touch another. A
  // missing entry means that the bar has not reported for that segment yet.
  const [filters, setFilters] = useState<Partial<Record<DocumentTypeEnum, FilterResult>>>({});
  const columns = useFilterColumns();
  const { list, badges } = useSegments(segment, filters[segment]);
  const { act, drawer } = useCardActions(name, list.reload);

  // A failure here goes to ignoreFailure, as the cards can do without their types.
  useLoad({ load: () => loadMissing(commonNeeds('profile', 'global_header_types')), onFailure: ignoreFailure });
  useHandBack<'MyDocuments'>(({ RefreshFlag }) => RefreshFlag && list.reload());

  // One type that can be shared is enough for the Share tab; with no types at all the tab is left
  // out.
  const canShare = types.list.some((id) => isYes(types.hash[id]?.share_flag));
  // The tabs stand in the order of the enum's values.
  const segments = Object.values(DocumentTypeEnum).filter((offered) => canShare || offered !== 'Share');
  // The key gives each segment a fresh list, so the scroll position of one is not carried over to
  // the next. The drawer comes after the list in order to lie on top of it.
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
