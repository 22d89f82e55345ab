/*
 * Lets the user pick one of several clients and asks the host to act as that one. Tapping a row
 * just stores its client_id in selectedId, which brings up the confirm button in the header.
 * Pressing that button asks once more by name, and the native call is made only after the user
 * agrees.
 */
import { useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { isYes } from '@/common/json';
import { surface } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { fetchFndClient } from '@/services/api/me';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { useLoad } from '@/services/loading/useLoad';

/**
 * Filtering inside the load means that the list and the name lookup in actFor work on the same
 * clients.
 */
const loadClients = async () => (await fetchFndClient()).filter(({ document_flag }) => isYes(document_flag));

/** Those in whose name the user may write documents. The host makes the switch, and refuses one that has run out. */
export function MeActAsDelegate() {
  // Null means that nothing is chosen yet. A row without a client_id sets it back to null, so
  // tapping such a row clears the choice.
  const [selectedId, setSelectedId] = useState<number | null>(null);
  const load = useLoad({ load: loadClients, busy: true });

  async function actFor(clientId: number) {
    // The state holds just the id, so the name for the question is found in the loaded list, with
    // an empty string when there is none.
    const name = load.data?.find(({ client_id }) => client_id === clientId)?.client_full_name ?? '';
    if (await confirm({ title: t('Delegation.InDelegating') + name })) ReactActionHandler.actAsDelegate(clientId);
  }

  // The comparison with null, instead of a test for truth, lets an id of 0 count as a choice. It
  // also narrows the type, so that actFor gets a number.
  const done = selectedId !== null && (
    <HeaderButton title={t('button.confirm')} testID="Done" onPress={() => actFor(selectedId)} />
  );
  return (
    <ScreenFrame headerRight={done} style={styles.page}>
      <Loaded load={load} placeholder={null}>
        {(clients) => (
          <FlatList
            data={clients}
            keyExtractor={({ log_id }) => String(log_id)}
            contentContainerStyle={styles.list}
            renderItem={({ item: { client_id = null, client_full_name, client_user_name } }) => (
              <PickerRow
                title={client_full_name ?? ''}
                description={client_user_name ?? ''}
                mark="check"
                selected={client_id !== null && client_id === selectedId}
                testID={`Client_${client_id}`}
                onPress={() => setSelectedId(client_id)}
              />
            )}
            ListEmptyComponent={<NoDataBackgroundView description={t('ActAsDelegation.NoClient')} />}
          />
        )}
      </Loaded>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card }, list: { flexGrow: 1 } });
