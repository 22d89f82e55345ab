import { ScrollView, StyleSheet, View } from 'react-native';
import type { Attachment } from '@contract/claim';
import {
  hairline,
  Icon,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { showFile } from '@/services/host/attachments';

const BOX_HEIGHT = 132;

export function FileAttachmentListView({ attachments }: { attachments: readonly Attachment[] }) {
  const isBoxed = attachments.length > 1;
  const rows = attachments.map(({ attachment_id, attachment_url, file_name }) => (
    <Touchable
      key={`${attachment_id}_${attachment_url}`}
      onPress={() => attachment_url && showFile(attachment_url, file_name ?? '')}
      style={[styles.row, isBoxed && styles.boxedRow]}
    >
      <Icon name="FileAttachment" />
      <Text numberOfLines={1} style={styles.name}>
        {file_name}
      </Text>
    </Touchable>
  ));
  return (
    <View style={styles.view}>
      <Text color={ink.muted}>{t('component.attachment')}</Text>
      {isBoxed ? (
        <ScrollView nestedScrollEnabled style={styles.box}>
          {rows}
        </ScrollView>
      ) : (
        rows
      )}
    </View>
  );
}

const underlined = { borderBottomWidth: hairline, borderBottomColor: surface.line };

const styles = StyleSheet.create({
  view: { ...underlined, gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.md },
  box: { maxHeight: BOX_HEIGHT, borderWidth: 1, borderColor: surface.line, borderRadius: radius.md },
  row: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.sm },
  boxedRow: { ...underlined, paddingHorizontal: space.md },
  name: { flex: 1 },
});
