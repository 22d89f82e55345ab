/*
 * Draws one delegation as a card that can be tapped, with the delegate's name, the period and the
 * permission. The name is looked up in the store's user list by agent_id, so the card depends on
 * someone else having fetched that user, and it fills in once the user is there. The caller
 * decides whether the delegation can be ended, by passing onTerminate or leaving it out.
 */
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { AgentLogRecord } from '@contract/api/delegations';
import { formatFiscalDatetime } from '@/common/dates';
import { getFndUser } from '@/common/users';
import { Button, flexible, ink, space, Text, wrapsWhenLarge } from '@/components/UIComponent/foundation';
import { DocumentCardFrame } from '@/components/UIComponent/kit/DocumentCardFrame';
import { t, type TextKey } from '@/i18n';
import { useAppSelector } from '@/store';
import { permissionOf, permissionText } from './delegations';

/**
 * The two platforms use different test ids for the same text, so a UI test has to look for the one
 * of its platform, with the agent_id appended.
 */
const PERMISSION_ID = Platform.OS === 'ios' ? 'AGENT_display_authority_name_' : 'AGENT_display_show_authority_name_';

interface DelegationCardProps {
  delegation: AgentLogRecord;
  onPress: () => unknown;
  /** Missing for one that is over. */
  onTerminate?: () => unknown;
}

export function DelegationCard({ delegation, onPress, onTerminate }: DelegationCardProps) {
  const { agent_id, start_datetime, end_datetime } = delegation;
  // While the user isn't in the store the title is an empty string, not a lone slash.
  const delegate = useAppSelector((state) => getFndUser(state.baseDataReducer.fnd_user_list, agent_id));
  // A quarter of the window, for example 100 in a window 400 wide. The hook draws the card again
  // when the window changes its size.
  const minWidth = useWindowDimensions().width / 4;
  // Without onTerminate this stays undefined, and the content then adds the bottom padding that
  // the button's margins would have given.
  const footer = onTerminate && (
    <Button
      title={t('button.terminate')}
      look="card"
      positive={false}
      compact
      testID={`AGENT_terminate_${agent_id}`}
      onPress={onTerminate}
      style={[styles.terminate, { minWidth }]}
    />
  );
  return (
    <DocumentCardFrame card={{ onPress, testID: `AGENT_detail_${agent_id}` }} footer={footer}>
      <View style={[styles.content, !footer && styles.last]}>
        <Text size="title" weight="bold" testID={`AGENT_display_user_name_${agent_id}`}>
          {delegate ? `${delegate.department_name ?? ''}/${delegate.full_name ?? ''}` : ''}
        </Text>
        <Fact label="Delegation.StartDatetime" value={formatFiscalDatetime(start_datetime)} />
        <Fact label="Delegation.EndDatetime" value={end_datetime ? formatFiscalDatetime(end_datetime) : '—'} />
        <Fact
          label="Delegation.Permission"
          value={permissionText(permissionOf(delegation))}
          testID={`${PERMISSION_ID}${agent_id}`}
        />
      </View>
    </DocumentCardFrame>
  );
}

/**
 * The label is a text key and is translated here, while the value has to arrive ready to show.
 */
function Fact({ label, value, testID }: { label: TextKey; value: string; testID?: string }) {
  return (
    <View style={[styles.fact, wrapsWhenLarge()]}>
      <Text color={ink.soft}>{t(label)}</Text>
      <Text color={ink.normal} align="right" testID={testID} style={flexible}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { paddingTop: space.lg, paddingHorizontal: space.lg, gap: space.sm },
  last: { paddingBottom: space.lg },
  fact: { flexDirection: 'row', gap: space.md },
  terminate: { alignSelf: 'flex-end', marginHorizontal: space.lg, marginVertical: space.xs },
});
