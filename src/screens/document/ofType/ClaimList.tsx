/*
 * Shows the documents of one type, switching between the user's own and the shared ones where the
 * type allows sharing. Both lists exist side by side: the own one is paged, while the shared one
 * is enabled only while its segment is chosen and arrives in one piece. `shared` decides which of
 * them `DocumentList` gets. A change reported by another screen reloads the list in sight at once,
 * and `ownOutdated` remembers that the hidden own list still has to catch up.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { claimCreatable } from '@/common/claim/documentTypes';
import { isYes } from '@/common/json';
import { hairline, IconButton, ink, radius, space, surface } from '@/components/UIComponent/foundation';
import { HeaderBackButton } from '@/components/UIComponent/HeaderButton';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { pageOf } from '@/services/api/answers';
import { fetchClaimMyList, fetchShareClaimList } from '@/services/api/documentLists';
import { showFailureOf } from '@/services/failures';
import { logEvent } from '@/services/host/analytics';
import { useHandBack, useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { DocumentList } from '../list/DocumentList';
import { useCardActions } from '../list/useCardActions';
import { PAGE_SIZE, sharedOf, useDocuments, type Documents } from '../list/useDocuments';

/** The user's documents of one type, and those of it that colleagues have shared. */
export function ClaimList({ name, params: { headerTypeId = 0 } }: ScreenProps<'ClaimList'>) {
  const navigator = useNavigator();
  const types = useAppSelector((state) => state.claimHeaderReducer.global_exp_header_type);
  // Undefined when the hash has no such type. The title then falls back to a general one, the
  // segments are hidden and the create button stays.
  const type = types.hash[headerTypeId];
  const [shared, setShared] = useState(false);
  // A ref rather than state, since a change of it alone needs no new render.
  const ownOutdated = useRef(false);

  const own = useDocuments({
    query: headerTypeId,
    pageSize: PAGE_SIZE,
    fetchPage: (typeId, page) =>
      fetchClaimMyList(undefined, typeId, page, PAGE_SIZE).then((answer) => pageOf(answer, page)),
  });
  const colleagues: Documents = useDocuments({
    query: headerTypeId,
    enabled: shared,
    // The type goes into the request here, so the rows need no further filtering. `colleagues` is
    // read only when the fetch runs, after the assignment.
    fetchPage: async (typeId) => ({ rows: sharedOf(await fetchShareClaimList([typeId]), colleagues.rows) }),
  });
  const list = shared ? colleagues : own;
  const { act, drawer } = useCardActions(name, own.reload);

  useHandBack<'ClaimList'>(({ RefreshFlag }) => {
    if (!RefreshFlag) return;
    // With the shared list in sight the own list becomes stale; otherwise the reload below renews
    // it, and the mark is cleared.
    ownOutdated.current = shared;
    showFailureOf(list.reload());
  });

  function showOwn() {
    setShared(false);
    // Coming back reloads only for a reason: a change reported meanwhile, or a list that has not
    // loaded yet. Otherwise the rows at hand are shown as they are.
    if (ownOutdated.current || !own.loaded) showFailureOf(own.reload());
    ownOutdated.current = false;
  }

  function create() {
    logEvent('claim_list_create_new_pressed');
    navigator.push('ClaimMain', { headerTypeId, CreateNewFlag: true, GoBackFlag: false, Root: name });
  }

  return (
    <ScreenFrame
      title={type?.type ?? t('claim.MyDocuments')}
      headerLeft={<HeaderBackButton onPress={navigator.goBack} />}
    >
      {isYes(type?.share_flag) && (
        <SegmentedControl
          selectedIndex={shared ? 1 : 0}
          firstTitle={t('claim.MyDocuments')}
          secondTitle={t('claim.SharedClaimList')}
          onFirstClick={showOwn}
          onSecondClick={() => setShared(true)}
        />
      )}
      <DocumentList
        key={String(shared)}
        {...{ list, types, act, shared }}
        Root={name}
        emptyText={t(shared ? 'claim.MyDocument.NoShareDocument' : 'claim.MyDocument.NoAllDocument')}
      />
      {!shared && (!type || claimCreatable(type)) && <CreateBar onPress={create} />}
      {drawer}
    </ScreenFrame>
  );
}

function CreateBar({ onPress }: { onPress: () => void }) {
  // The padding is the larger of the safe area and the small space, not their sum, so the bar
  // keeps some room on phones without an inset.
  const { bottom } = useSafeAreaInsets();
  const { positive } = useTheme().action;
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(bottom, space.sm) }]}>
      <IconButton
        name="ActionAdd"
        size={26}
        color={ink.inverse}
        label={t('button.new')}
        testID="ClaimHeaderList_add_new"
        onPress={onPress}
        style={{ borderRadius: radius.round, backgroundColor: positive.primary }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    paddingTop: space.sm,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
    backgroundColor: surface.card,
    boxShadow: '0 -2px 6px rgba(0, 0, 0, 0.04)',
  },
});
