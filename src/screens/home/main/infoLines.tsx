/*
 * Provides the narrow lines at the top of the home page: bulletins, acting for another user, a
 * trip in progress and incomplete data. Each exported component picks its text, colours and
 * action, then leaves the drawing to InfoLine. Whether a line can be pressed also decides whether
 * it can be closed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { asRecords } from '@/common/json';
import { SystemTheme, type StatusColors } from '@/common/theme';
import { getFndUser } from '@/common/users';
import {
  Icon,
  IconButton,
  radius,
  readable,
  space,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { openExternalUrl } from '@/services/applications/outsidePages';
import { _NetworkError_ } from '@/services/failures';
import { useNavigator } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';

/**
 * Renders nothing when there are no bulletins. Only the first title is shown; with three bulletins
 * it reads "(1/3)" and then the title.
 */
export function BulletinLine() {
  const navigator = useNavigator();
  const bulletins = asRecords(useAppSelector((state) => state.baseDataReducer.home_list.company_bulletin));
  const [first] = bulletins;
  if (!first) return null;

  const several = bulletins.length > 1;
  const { url = '', title = '' } = first;
  // Several bulletins open the list screen, which gets them as a parameter. A single one goes
  // directly to its address, and a failure there is handed to `_NetworkError_` so that the promise
  // does not end unhandled.
  const show = () =>
    several
      ? navigator.push('CompanyBulletin', { company_bulletin: bulletins })
      : openExternalUrl(navigator, url, title).catch(_NetworkError_);
  return <InfoLine icon="CompanyBulletin" text={several ? `(1/${bulletins.length}) ${title}` : title} onPress={show} />;
}

/**
 * Reads the agent's name from the user list and the client's from the user data. `join` turns a
 * name that is not found into an empty text, where a template would print "undefined". Without
 * `onPress` the line has no close button, so it stays for as long as the user acts for someone.
 */
export function AgentLine({ agentId }: { agentId: number }) {
  const agent = useAppSelector((state) => getFndUser(state.baseDataReducer.fnd_user_list, agentId)?.full_name);
  const client = useAppSelector((state) => state.baseDataReducer.user_data.full_name);
  return <InfoLine icon="MeDelegation" text={[agent, t('Delegation.InDelegating'), client].join('')} />;
}

export function TripReminder() {
  const navigator = useNavigator();
  return (
    <InfoLine
      icon="CompanyBulletin"
      text={t('CheckInMap.hint.hasInprogressTrip')}
      colors={SystemTheme.status_identifier.warning}
      onPress={() => navigator.push('AMapCheckIn')}
    />
  );
}

/**
 * Pressing the line tries again, while its close button only hides it. The screen mounts it only
 * while data is incomplete, so one that was closed can return after the state has cleared and come
 * up anew.
 */
export function IncompleteLine({ onRetry }: { onRetry: () => unknown }) {
  const colors = SystemTheme.status_identifier.warning;
  return <InfoLine icon="CompanyBulletin" text={t('Home.incomplete')} colors={colors} onPress={onRetry} />;
}

interface InfoLineProps {
  icon: IconName;
  text: string;
  colors?: StatusColors;
  /** A line that leads somewhere can be closed too, until the next start. */
  onPress?: () => unknown;
}

/**
 * `closed` lives in this component alone and is stored nowhere else, so a line that is mounted
 * afresh is open again.
 */
function InfoLine({ icon, text, colors, onPress }: InfoLineProps) {
  const { theme } = useTheme();
  const [closed, setClosed] = useState(false);
  if (closed) return null;

  // Without `colors` the line takes the theme's pair. The text colour goes through `readable` with
  // the background, while the icons use the primary colour as it is.
  const { primary, background } = colors ?? { primary: theme.primary, background: theme.secondary };
  // A line without an action is a plain View, so that it neither reacts to touch nor presents
  // itself as something to press.
  const Face = onPress ? Touchable : View;
  // The close button stands beside the face and not within it, so closing a line does not also
  // trigger its action.
  return (
    <View style={[styles.line, { backgroundColor: background }]}>
      <Face {...(onPress && { onPress })} style={styles.face}>
        <Icon name={icon} size={16} color={primary} />
        <Text numberOfLines={1} color={readable(primary, background)} style={styles.text}>
          {text}
        </Text>
      </Face>
      {onPress && (
        <IconButton
          name="ActionClose"
          size={16}
          color={primary}
          label={t('button.close')}
          onPress={() => setClosed(true)}
        />
      )}
    </View>
  );
}

/**
 * With `flex: 1` on the text, a long title is cut off inside the line and does not push the close
 * button out.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', marginHorizontal: space.lg, marginVertical: space.xs, borderRadius: radius.md },
  face: {
    flex: 1,
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingLeft: space.md,
  },
  text: { flex: 1 },
});
