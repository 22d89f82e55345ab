/*
 * The bar below the serial list, with two faces. The upper row has select-all, the count and the
 * amounts; below it are either three actions or, once a transfer is begun, the receivers to hand
 * the serials to. Which face is shown is the only state kept here: picks, receivers and the
 * actions themselves come in as props from the screen. Starting a transfer sends nothing, as the
 * request goes out only through the done button of the receivers.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { FndUser } from '@contract/people';
import { Button, Icon, ink, space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { BarItem } from '@/components/UIComponent/kit/BarItem';
import { Toolbar } from '@/components/UIComponent/kit/Toolbar';
import { t } from '@/i18n';
import { formatAvatarText } from '@/services/engine';
import { useTheme } from '@/store';
import { RemovableUserCell } from './RemovableUserCell';

/**
 * The pick tile's icon takes twice this as its size, 44, to match the diameter of the avatars next
 * to it.
 */
const AVATAR_RADIUS = 22;

interface TransSerialBottomBarProps {
  /** Something is selected. */
  enabled: boolean;
  /** The receivers of a transfer. */
  users: readonly FndUser[];
  /**
   * Every choice of icon starts from this flag, so it wins over countInfo.
   */
  selectAll: boolean;
  /**
   * Empty when nothing is picked. The select-all icon relies on that: with 3 of 10 serials picked,
   * selectAll is false and this text is not empty, which gives the pending icon; with none picked
   * it gives the deselected one.
   */
  countInfo: string;
  amountInfo: string;
  onPressSelectAll: () => void;
  onPressReturnToCashier: () => void;
  onPressEditDeliveryUser: () => void;
  onPressRemoveDeliveryUser: (id: number) => void;
  onPressSubmitDelivery: () => void;
  onPressImportTransSerial: () => unknown;
}

export function TransSerialBottomBar(props: TransSerialBottomBarProps) {
  const { primary } = useTheme().action.positive;
  // Cancel only turns this off. The receivers belong to the caller, so they are still there when
  // the user begins a transfer again.
  const [isTransferring, setTransferring] = useState(false);
  // Shared by the three actions, which are all disabled while nothing can be acted on. Select-all
  // and cancel stay usable.
  const action = { disabled: !props.enabled, faceStyle: styles.face };
  return (
    <Toolbar>
      <View style={styles.row}>
        <BarItem
          icon={props.selectAll ? 'ItemSelected' : props.countInfo ? 'SelectAllPending' : 'AllDeselected'}
          title={t('button.selectAll')}
          checked={props.selectAll}
          testID="TransSerial.select_all"
          onPress={props.onPressSelectAll}
        />
        <View style={styles.wide}>
          <Text size="caption" align="right" color={primary}>
            {props.countInfo}
          </Text>
          <Text size="caption" weight="medium" align="right" numberOfLines={2}>
            {props.amountInfo}
          </Text>
        </View>
        {isTransferring && (
          <Touchable onPress={() => setTransferring(false)} style={styles.cancel}>
            <Text color={ink.warning}>{t('button.cancel')}</Text>
          </Touchable>
        )}
      </View>
      {isTransferring ? (
        <Receivers {...props} />
      ) : (
        <View style={styles.row}>
          <Button
            {...action}
            title={t('TransSerial.returnToCashier')}
            look="secondary"
            onPress={props.onPressReturnToCashier}
            style={styles.side}
          />
          <Button
            {...action}
            title={t('TransSerial.transfer')}
            look="secondary"
            onPress={() => setTransferring(true)}
            style={styles.side}
          />
          <Button
            {...action}
            title={t('TransSerial.claim')}
            onPress={props.onPressImportTransSerial}
            style={styles.main}
          />
        </View>
      )}
    </Toolbar>
  );
}

/**
 * The done button is there only with at least one receiver and an enabled selection, so clearing
 * the picks in the middle of a transfer takes it away but leaves the receivers. Each tile is keyed
 * by user_id, and its remove button hands that id back.
 */
function Receivers({ users, enabled, ...props }: TransSerialBottomBarProps) {
  const { primary } = useTheme().action.positive;
  return (
    <View style={styles.row}>
      <Touchable onPress={props.onPressEditDeliveryUser} style={styles.tile}>
        <Icon name="WorkflowAddAnswerer" size={2 * AVATAR_RADIUS} color={primary} />
        <Text size="caption" color={ink.normal}>
          {t('TransSerial.PickReceiver')}
        </Text>
      </Touchable>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.wide}>
        {users.map(({ user_id, full_name = '' }) => (
          <RemovableUserCell
            key={user_id}
            name={full_name}
            nameAbbr={formatAvatarText('user', full_name)}
            radius={AVATAR_RADIUS}
            removeId={user_id}
            onRemovePress={props.onPressRemoveDeliveryUser}
          />
        ))}
      </ScrollView>
      {enabled && users.length > 0 && <Button title={t('button.done')} onPress={props.onPressSubmitDelivery} />}
    </View>
  );
}

/**
 * The three actions share the row 3 : 3 : 4, so the claim button is the widest. The face's narrow
 * padding leaves their titles more room.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  wide: { flex: 1 },
  cancel: { minHeight: touchTarget, minWidth: touchTarget, alignItems: 'flex-end', justifyContent: 'center' },
  side: { flex: 3 },
  main: { flex: 4 },
  face: { paddingHorizontal: space.xs },
  tile: { alignItems: 'center', gap: space.xs, paddingTop: space.sm },
});
