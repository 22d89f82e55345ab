/*
 * Draws a head block for the user and the menu below it. The stored launch values come first:
 * nothing is drawn without them, and they tell whether the user is acting as an agent. That answer
 * steers the rest, namely the flag given to `useMeList`, the rows that `readMeList` returns and
 * the form of the head block. A pressed row finds its action in `ENTRIES` by its name.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { asText, isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { getFndUserFullName } from '@/common/users';
import { Icon, ink, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { Loaded } from '@/components/UIComponent/Loaded';
import { t } from '@/i18n';
import { fetchUsers } from '@/services/document/lookups';
import { useHostEvent } from '@/services/host/useHostEvent';
import { readLaunchValues } from '@/services/launch';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { Avatar } from '../parts/Avatar';
import { MenuRow } from '../parts/MenuRow';
import { ENTRIES } from './entries';
import { readMeList, testServerColor } from './readMeList';
import { useMeList } from './useMeList';

/** The third tab. Its header belongs to the tab screen. */
export function AboutMeScreen() {
  const navigator = useNavigator();
  const { data: stored } = useLoad({
    load: () => readLaunchValues('api_server', 'agent_flag', 'agent_id'),
    onFailure: ignoreFailure,
  });
  // Also false while the stored values are still missing. That is why the next line tests `stored`
  // as well: without it, an agent would be taken for a user in person until the values are read.
  const asAgent = isYes(stored?.agent_flag);
  const { load, meList, hasPrincipals } = useMeList(stored !== undefined && !asAgent);
  // From the host's settings, behind the header's gear.
  useHostEvent('NativeNotification', ({ type }) => type === 'change_password' && navigator.push('MePassword', {}));
  return (
    <ScrollView style={styles.page}>
      {stored && (
        <>
          <HeadBlock api_server={stored.api_server} agentId={asAgent ? Number(stored.agent_id) : undefined} />
          {readMeList(meList, asAgent, hasPrincipals).map(({ name, title, value }) => (
            <MenuRow
              key={name}
              testID={name}
              icon={ENTRIES[name].icon}
              title={title}
              value={asText(value)}
              onPress={() => ENTRIES[name].open(navigator, meList)}
            />
          ))}
          {!asAgent && <Loaded load={load} />}
        </>
      )}
    </ScrollView>
  );
}

/**
 * The server address sets the background: `testServerColor` gives a colour for a test server and
 * undefined for others, which then get the theme's primary colour.
 */
function HeadBlock({ api_server, agentId }: { api_server: string; agentId?: number }) {
  const navigator = useNavigator();
  const { primary } = useTheme().theme;
  const { full_name, attachment_url } = useAppSelector((state) => state.baseDataReducer.user_data);
  // The absence of an id is what marks a user acting in person; no separate flag is passed.
  const inPerson = agentId === undefined;
  // An agent gets a plain View, so the block neither reacts to a press nor leads to the personal
  // details. The press properties are spread in for the touchable form alone, as spreading `false`
  // adds nothing.
  const Frame = inPerson ? Touchable : View;
  return (
    <Frame
      {...(inPerson && { onPress: () => navigator.push('MeInfo'), pressedOpacity: 0.9 })}
      style={[styles.head, { backgroundColor: testServerColor(api_server) ?? primary }]}
    >
      <Avatar attachment_url={attachment_url} size={64} />
      <View style={styles.names}>
        <Text size="heading" weight="bold" color={ink.inverse} testID={full_name}>
          {full_name}
        </Text>
        {!inPerson && <AgentInfo agentId={agentId} />}
      </View>
      {inPerson && <Icon name="ArrowRightGray" color={ink.inverse} />}
    </Frame>
  );
}

/**
 * Kept apart from the head block so that the name lookup and its hooks run just for an agent.
 */
function AgentInfo({ agentId }: { agentId: number }) {
  const name = useAppSelector((state) => getFndUserFullName(state.baseDataReducer.fnd_user_list, agentId));
  // The result isn't used here. The name is read from the store's user list by the selector above,
  // which renders the line again once the list has it.
  useLoad({ query: [agentId], load: fetchUsers });
  return <Text color={ink.inverse}>{`(${name}${t('Delegation.Delegating')})`}</Text>;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: surface.page },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.lg, padding: space.lg, paddingVertical: space.xl },
  names: { flex: 1, gap: space.xs },
});
