/*
 * Lets the user choose among the audiences on offer and, for "specific", edit who belongs to it in
 * one section per kind. useShares supplies the entries and the actions on them; the component
 * makes rows from the entries and passes presses back. The entries hold ids and no names, so the
 * names are looked up separately and the rows fill in as these arrive. The button at the bottom
 * ends the work through shares.finish.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { codedIds, getDisplayKey } from '@/common/columns/keys';
import { isYes } from '@/common/json';
import { getFndUserFullName, getFndUserFullNameNumber } from '@/common/users';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { Icon, ink, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t, type TextKey } from '@/i18n';
import { fetchUsers } from '@/services/document/lookups';
import { formatAvatarText } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import type { ScreenProps } from '@/services/navigation';
import type { ShareDataType } from '@/services/navigation/params/claimSide';
import { useAppSelector, useTheme } from '@/store';
import { idsOfKind, isUserKind, ofKind, type Audience, type ShareItem } from './shareItems';
import { ShareItemsCell, type ShareRow } from './ShareItemsCell';
import { KIND_TITLES, useShares } from './useShares';

/**
 * `satisfies` makes an Audience without a title a compile error, while `as const` keeps the keys
 * literal, as t() needs them.
 */
const AUDIENCE_TITLES = {
  all: 'claim.AllUsers',
  specific: 'claim.SpecificUsers',
  none: 'claim.ShareToNoOne',
} as const satisfies Record<Audience, TextKey>;

/** Who may see a claim or a ledger, or who works on a project. */
export function ShareManager({ params }: ScreenProps<'ShareManager'>) {
  // LedgerShareFlag changes the controls: entries are added and deleted one by one, and the bottom
  // button reads as a way back. StaffListFlag only takes the date and the sharer off the rows.
  const { LedgerShareFlag, StaffListFlag } = params;
  const shares = useShares(params);
  const { items, fixed, audience } = shares;

  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  // Runs again whenever either list is replaced, so people who were just picked get their names
  // too. Creators are asked for as well because the rows name them; for a department or position
  // the first element is false and only its creator is left.
  useEffect(() => {
    const ids = [...items, ...fixed].flatMap((item) => [isUserKind(item.data_type) && item.id, item.created_by]);
    showFailureOf(fetchUsers(ids));
  }, [items, fixed]);
  // Departments and positions get their names here and not from the user list. The fixed entries
  // are included because they are shown too.
  const texts = useDisplayTexts(
    (['department', 'position'] as const).flatMap((kind) => codedIds(kind, idsOfKind([...items, ...fixed], kind))),
  );

  function namesOf(kind: ShareDataType, id: number) {
    if (isUserKind(kind))
      return {
        name: getFndUserFullNameNumber(users, id),
        nameAbbr: formatAvatarText('user', getFndUserFullName(users, id)),
      };
    // Until the text has arrived, the name and the avatar are made from an empty string.
    const name = texts[getDisplayKey(kind, id)] ?? '';
    return { name, nameAbbr: formatAvatarText(kind, name) };
  }

  // Makes rows from the entries of one kind, in the order they have in `among`. Only departments
  // get the checkbox for their child departments.
  function rowsOf(kind: ShareDataType, among: readonly ShareItem[], editable: boolean): ShareRow[] {
    const check = { checkLable: t('Filter.ContainChildDepartment'), onPressItem: shares.switchChildren };
    return ofKind(among, kind).map(({ id, created_by, creation_date, child_include }) => ({
      id,
      editable,
      ...namesOf(kind, id),
      ...(kind === 'department' && { checkInfo: { ...check, checked: isYes(child_include) } }),
      ...(!StaffListFlag && {
        date: creation_date,
        description: t('claim.Share.ShareUser') + getFndUserFullNameNumber(users, created_by),
      }),
    }));
  }

  const title = t(LedgerShareFlag ? 'button.back' : 'button.done');
  // The number in a section's title counts only the entries that the user can change. With 2 of
  // these and 1 fixed entry it says (2) above three rows, the fixed one last.
  return (
    <ScreenFrame title={params.title} style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View role="radiogroup" style={styles.audiences}>
          {shares.offered.map((one) => (
            <AudienceChoice
              key={one}
              audience={one}
              active={one === audience}
              onPress={() => shares.setAudience(one)}
            />
          ))}
        </View>
        {audience === 'specific' &&
          shares.kinds.map((kind) => (
            <ShareItemsCell
              key={kind}
              cellKey={`SHARE_edit_${kind}`}
              title={`${t(KIND_TITLES[kind])} (${ofKind(items, kind).length})`}
              buttonName={t(LedgerShareFlag ? 'button.add' : 'button.edit')}
              data={[...rowsOf(kind, items, true), ...rowsOf(kind, fixed, false)]}
              onAddPress={() => shares.pick(kind)}
              enableDelete={LedgerShareFlag}
              onDelete={(id) => shares.remove(kind, id)}
            />
          ))}
      </ScrollView>
      <ClaimActionButton actions={[{ title, testID: 'SHARE_submit', onPress: shares.finish }]} />
    </ScreenFrame>
  );
}

/**
 * Keeps no state of its own: `active` is worked out from the current audience, so a press shows
 * only after setAudience has changed that.
 */
function AudienceChoice({ audience, active, onPress }: { audience: Audience; active: boolean; onPress: () => void }) {
  const { theme } = useTheme();
  return (
    <Touchable
      role="radio"
      aria-checked={active}
      testID={`SHARE_type_${audience}`}
      onPress={onPress}
      style={styles.choice}
    >
      <Icon name={active ? 'ItemSelected' : 'ItemDeselected'} size={18} color={theme.primary} />
      <Text weight={active ? 'medium' : 'regular'} color={active ? ink.strong : ink.soft}>
        {t(AUDIENCE_TITLES[audience])}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  content: { paddingVertical: space.sm },
  audiences: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.xl, paddingHorizontal: space.lg },
  choice: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.sm },
});
