/*
 * Offers earlier documents to link to the one being edited, in a tab of the user's own and a tab
 * of shared ones. The filter columns are loaded first, and the filter bar's reports then feed the
 * list of the tab on screen. Pressing link fetches the whole document, has the limits judge it
 * against both tabs' selections, and then toggles it, opens the line picker or hands it back to
 * the calling screen. Selections live here rather than in the lists, so switching tabs keeps them.
 */
import { useState } from 'react';
import type { DocumentListItem } from '@contract/api/documents';
import type { ClaimHeader } from '@contract/claim';
import { enabledPrecedingTypes, isMultipleLink } from '@/common/claim/links';
import { isYes } from '@/common/json';
import { oneAtATime } from '@/common/promises';
import { readOrigin } from '@/components/UIComponent/cards/readClaimCard';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { getLinkClaimDetail } from '@/services/api/documents';
import { cacheClaim } from '@/services/document/linkedDocuments';
import { fetchBranchCurrencies } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';
import { _HandleHud_, withBusy } from '@/services/host/hud';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, useNavigator, type Navigator, type ScreenParams, type ScreenProps } from '@/services/navigation';
import { refreshProfile } from '@/services/preferences';
import { loadFullTypes } from '@/services/setup/headerTypes';
import { store, useAppSelector } from '@/store';
import { NothingListed } from '../list/NothingListed';
import { loadDocumentColumns } from './columns';
import { OfferList } from './OfferList';
import { readOfferedCard } from './readCard';
import { selectionAfter } from './readLimits';
import { useOffered, type Tab } from './useOffered';

/**
 * Kept apart by tab so that a new filter in one tab can drop its own choices without touching the
 * other's.
 */
type Selections = Record<Tab, readonly ClaimHeader[]>;

const fetchDocument = ({ header_id_signature = '' }: DocumentListItem) => getLinkClaimDetail(header_id_signature);

/** Always afresh: the limits count who links the document now. */
const fetchCandidate = oneAtATime(async (_from: Navigator, row: DocumentListItem, ownTypeId: number | undefined) => {
  // The full types of both documents are awaited along with the claim, because `link` looks them
  // up in the store right after this to work out the limits.
  const [claim] = await Promise.all([fetchDocument(row), loadFullTypes([row.header_type_id, ownTypeId])]);
  // Not awaited, so the pick does not wait for the currencies.
  showFailureOf(fetchBranchCurrencies(claim));
  // The claim has to be in the cache before this resolves: `LinkLinePicker` receives just the
  // header id and reads the document from there.
  return (await cacheClaim(row.header_id, claim)).claim;
});

/** The earlier documents that the open one may link, the user's own and shared ones. */
export function LinkDocumentPicker({ params }: ScreenProps<'LinkDocumentPicker'>) {
  // Without a type nothing can precede the document, so 0 both disables the column request and
  // shows the empty text.
  const { headerTypeId = 0 } = params;
  const columns = useLoad({ query: headerTypeId, load: loadDocumentColumns, enabled: headerTypeId !== 0 });
  // Runs when a later screen hands back to this one, and reloads the profile if that screen set
  // the flag.
  useHandBack<'LinkDocumentPicker'>(({ ProfileRefreshFlag }) => ProfileRefreshFlag && refreshProfile());
  return (
    <ScreenFrame>
      {headerTypeId ? (
        <Loaded load={columns}>{(loaded) => <Documents params={params} columns={loaded} />}</Loaded>
      ) : (
        <NothingListed text={t('claim.MyDocument.NoMoreLinkDocument')} />
      )}
    </ScreenFrame>
  );
}

/**
 * Mounted once the columns are there, so the bar and both lists can count on them from their first
 * render.
 */
function Documents({ params, columns }: { params: ScreenParams<'LinkDocumentPicker'>; columns: FilterColumn[] }) {
  const { headerTypeId, linkedIds, LinkLineFlag, LinkOverrideFlag, Path = 'ClaimMain' } = params;
  const navigator = useNavigator();
  const preceding = enabledPrecedingTypes(useAppSelector((state) => state.claimHeaderReducer.document_misc));
  const types = useAppSelector((state) => state.globalConfigReducer.global_header_types.hash);
  // A line links a single document at a time, whatever the types permit. Otherwise one enabled
  // type with a multiple link is enough to show the checkboxes, and `selectionAfter` still keeps a
  // document of a single-link type alone.
  const isMultiple = !LinkLineFlag && preceding.some(({ link_type }) => isMultipleLink(link_type));

  const [tab, setTab] = useState<Tab>('link');
  const [reported, setReported] = useState<{ tab: Tab; filter: FilterResult }>();
  const [selections, setSelections] = useState<Selections>({ link: [], shared: [] });
  // The limits and the count on the done button cover both tabs together.
  const selected = [...selections.link, ...selections.shared];
  const select = (inTab: Tab, documents: readonly ClaimHeader[]) =>
    setSelections((all) => ({ ...all, [inTab]: documents }));

  // A filter belongs to the tab it was reported for. Just after a switch from `link` to `shared`,
  // `reported.tab` is still `link`, so both lists get undefined until the bar reports for
  // `shared`; without the check the new tab would be asked with the old tab's filter.
  const asking = (own: Tab) => {
    const filter = tab === own && reported?.tab === own ? reported.filter : undefined;
    return { tab: own, params, columns, filter, onPulled: () => select(own, []) };
  };
  // Both hooks run on every render, as React requires a fixed order of hooks, although one list is
  // drawn at a time.
  const lists = { link: useOffered(asking('link')), shared: useOffered(asking('shared')) };

  // The first report finds `reported` undefined and clears nothing; a second one in the same tab
  // empties that tab, since its rows may no longer include what was chosen.
  function takeFilter(filter: FilterResult) {
    // The bar also reports when the tab changes, which keeps what is selected.
    if (reported?.tab === tab) select(tab, []);
    setReported({ tab, filter });
  }

  async function link(row: DocumentListItem) {
    const candidate = await withBusy(fetchCandidate(navigator, row, headerTypeId));
    // The user may have left during the request, and navigating then would act on a screen that is
    // no longer in front.
    if (!candidate || !navigator.isFocused()) return;
    // Read from the store after the wait, not from the render's values, so that the types loaded
    // by `fetchCandidate` are included.
    const { claim_header: claim, document_misc: misc, global_exp_header_type } = store.getState().claimHeaderReducer;
    const linking = { claim, misc, types: global_exp_header_type.hash, selected };
    const chosen = selectionAfter(linking, selections[tab], candidate);
    const one = { LinkDocumentFlag: true, link_header_id: row.header_id };
    // Refusal is tested first. Unselecting the last document gives an empty array, which is truthy
    // and therefore counts as a selection, not as a refusal.
    if (!chosen) _HandleHud_('error', t('MSG.DataIsNotAvailable'), 2);
    else if (isMultiple) select(tab, chosen);
    else if (LinkLineFlag) navigator.push('LinkLinePicker', one);
    else navigator.handBack(Path, { ...one, LinkOverrideFlag });
  }

  // Documents without an id are dropped here, so they neither appear as checked nor get handed
  // back.
  const link_header_ids = selected.flatMap(({ header_id }) => header_id ?? []);
  const onDone = () => navigator.handBack(Path, { LinkDocumentFlag: true, link_header_ids, LinkOverrideFlag });
  // The tab switch appears if at least one preceding type is shared. Keying the list by tab makes
  // React mount a fresh one, so no state of one tab's list carries over to the other.
  return (
    <>
      {preceding.some(({ type_id }) => isYes(types[type_id]?.share_flag)) && (
        <SegmentedControl
          selectedIndex={tab === 'link' ? 0 : 1}
          firstTitle={t('claim.MyDocuments')}
          secondTitle={t('claim.SharedClaimList')}
          onFirstClick={() => setTab('link')}
          onSecondClick={() => setTab('shared')}
        />
      )}
      <SmartFilter source="LinkDocument" segment={tab} columns={columns} onFilter={takeFilter}>
        <OfferList
          key={tab}
          list={lists[tab]}
          keyOf={({ header_id }) => header_id}
          fetchDocument={fetchDocument}
          onLink={link}
          action={{ name: t(LinkLineFlag ? 'button.pick' : 'button.link'), icon: 'BottomActionClaimLink' }}
          choice={isMultiple ? { keys: link_header_ids, disabled: linkedIds, onDone } : undefined}
        >
          {(row, card) => (
            <PureClaimHeaderContainer
              {...readOfferedCard(row)}
              {...card}
              {...readOrigin(row.created_by_vo?.full_name, row.submit_date)}
            />
          )}
        </OfferList>
      </SmartFilter>
    </>
  );
}
