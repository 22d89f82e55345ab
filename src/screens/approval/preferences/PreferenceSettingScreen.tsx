/*
 * Lets the user show or hide parts of the app, with a live sample under each choice. The stored
 * flags are loaded first, the user's picks are laid over them, and nothing is sent until the save
 * button is pressed. Each topic is drawn by the same card, which finds its profile key, its texts
 * and its sample by the topic's name.
 */
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { UserInterface } from '@contract/api/profile';
import { isYes } from '@/common/json';
import { PreferenceSettingEnum } from '@/components/UIComponent/filter/columns/filterColumn';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { ink, radius, space, surface, Text } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import type { CardAction } from '@/components/UIComponent/kit/documentCard';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import type { ScreenProps } from '@/services/navigation';
import { CheckRow } from '../comment/CheckRow';
import { useStoredPreferences } from './useStoredPreferences';

/** The profile key that hides each thing. */
const KEYS = { filter: 'disable_mobile_base_filter', bottom_action: 'disable_mobile_approval_bottom_action' } as const;
/**
 * Derived from the keys, so a topic added there must also get a sample in `PREVIEWS` before the
 * code compiles.
 */
type Topic = keyof typeof KEYS;

/**
 * Picks out just these keys, so that saving doesn't send the other preferences back. An empty or
 * missing flag becomes `N`: if only the filter is stored as `Y`, the result is `Y` for it and `N`
 * for the buttons.
 */
const storedFlags = (stored: UserInterface): UserInterface =>
  Object.fromEntries(Object.values(KEYS).map((key) => [key, stored[key] || 'N']));

/**
 * A function and not a constant, so that the texts are looked up when the sample is drawn, in the
 * language set by then.
 */
const sampleActions = (): CardAction[] => [
  { name: t('button.more') },
  { name: t('button.reject'), icon: 'BottomActionReject' },
  { name: t('button.approve'), icon: 'BottomActionApprove' },
];

const PREVIEWS: Record<Topic, (hidden: boolean) => ReactNode> = {
  filter: (hidden) => <SmartFilter previewFlag noBaseColumnFlag={hidden} />,
  bottom_action: (hidden) => (
    <PureClaimHeaderContainer previewFlag marginHorizontal={0} actions={hidden ? [] : sampleActions()} />
  ),
};

/** Shows or hides the common filter conditions of lists and the buttons on the inbox's cards. */
export function PreferenceSettingScreen({ params }: ScreenProps<'PreferenceSetting'>) {
  // The inbox's filter reloads its columns and preferences when this flag is handed back.
  const { stored, save } = useStoredPreferences(params.Root, { PreferenceRefreshFlag: true });
  const [picked, setPicked] = useState<UserInterface>({});
  // Until the load has answered, only the picks are in here. Afterwards both keys are, even if the
  // card for the buttons isn't shown, and that one is saved with its stored value.
  const flags = { ...(stored && storedFlags(stored)), ...picked };
  // Without a list in the params this is undefined, which leaves the filter as the single topic.
  const withActions = params.preferenceSettingList?.includes(PreferenceSettingEnum.BottomAction);
  const topics: Topic[] = withActions ? ['filter', 'bottom_action'] : ['filter'];

  return (
    <ScreenFrame
      headerRight={<HeaderButton title={t('button.save')} testID="Done" onPress={() => save(flags, t('HUD.Saving'))} />}
      style={styles.page}
    >
      <ScrollView contentContainerStyle={styles.cards}>
        {topics.map((topic) => (
          <TopicCard
            key={topic}
            topic={topic}
            hidden={isYes(flags[KEYS[topic]])}
            onPick={(hidden) => setPicked({ ...picked, [KEYS[topic]]: hidden ? 'Y' : 'N' })}
          />
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

/**
 * The keys say `disable`, so `hidden` is true for `Y`. The first choice shows the thing and the
 * second hides it, and just the one equal to `hidden` is checked.
 */
function TopicCard({ topic, hidden, onPick }: { topic: Topic; hidden: boolean; onPick: (hidden: boolean) => void }) {
  // The samples are real components, so they take no touches and are kept from screen readers; the
  // rows above them do the choosing.
  return (
    <View role="radiogroup" style={styles.card}>
      <Text role="heading" size="title" weight="bold">
        {t(`PreferenceSetting.tab.${topic}`)}
      </Text>
      <Text size="caption" color={ink.soft}>
        {t(`PreferenceSetting.tab.${topic}.hint`)}
      </Text>
      {[false, true].map((hides) => (
        <View key={String(hides)}>
          <CheckRow
            role="radio"
            title={t(`PreferenceSetting.tab.${topic}.title_${hides ? 'disable' : 'enable'}`)}
            checked={hides === hidden}
            onPress={() => onPick(hides)}
          />
          <View aria-hidden style={[styles.preview, topic === 'filter' && styles.framed]}>
            {PREVIEWS[topic](hides)}
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.page },
  cards: { gap: space.md, padding: space.lg },
  card: { gap: space.xs, padding: space.lg, borderRadius: radius.md, backgroundColor: surface.card },
  preview: { pointerEvents: 'none' },
  framed: { overflow: 'hidden', borderWidth: 1, borderColor: surface.border, borderRadius: radius.md },
});
