/*
 * Draws the title, the back button and the menu button of the claim's navigation bar. What they
 * show is worked out by `readTitle` and `readMenu`, read through `useScreenValue`, and presses go
 * to `pressBack` and `openMenu`, so the components hold no state of their own.
 */
import { StyleSheet, View } from 'react-native';
import { HeaderText } from '@/components/UIComponent/HeaderText';
import { radius, space } from '@/components/UIComponent/foundation';
import { HeaderBackButton, HeaderButton } from '@/components/UIComponent/HeaderButton';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { useScreenValue } from '../screen/hooks';
import type { ScreenPartProps } from '../screen/types';
import { MENU, openMenu, pressBack } from './actNavigationBar';
import { menuIcon, readMenu, readTitle } from './readNavigationBar';

/** The document type, over the status or, for an approver, the creator. */
export function NavigationTitle({ screen }: ScreenPartProps) {
  // The dot needs both a colour and a description; a description alone appears as plain text.
  const { title, description, statusColor } = useScreenValue(screen, readTitle);
  const { tint } = useTheme().navigation;
  return (
    <View style={styles.title}>
      <HeaderText role="heading" size="title" weight="bold">
        {title}
      </HeaderText>
      {Boolean(description || statusColor) && (
        <View style={styles.status}>
          {statusColor && !!description && (
            <View style={[styles.dot, { backgroundColor: statusColor, borderColor: tint }]} />
          )}
          <HeaderText size="caption">{description}</HeaderText>
        </View>
      )}
    </View>
  );
}

export function BackButton({ screen }: ScreenPartProps) {
  return <HeaderBackButton onPress={() => pressBack(screen)} />;
}

export function MenuButton({ screen }: ScreenPartProps) {
  const entries = useScreenValue(screen, readMenu);
  // Two entries are enough to decide: with none there is no button, with one the button bears that
  // entry's title, and with two or more it reads "more".
  const [first, second] = entries;
  if (!first) return null;
  const title = t(second ? 'button.more' : MENU[first].title);
  return (
    <HeaderButton title={title} icon={menuIcon(entries)} testID="CLAIM_mail_480" onPress={() => openMenu(screen)} />
  );
}

const styles = StyleSheet.create({
  title: { alignItems: 'center', justifyContent: 'center' },
  status: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  dot: { width: 8, height: 8, borderRadius: radius.round, borderWidth: 1 },
});
