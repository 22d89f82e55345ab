/*
 * Draws a one-row band with a document type's icon and name and the document's number, each of
 * which may be missing.
 */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { flexible, ink, space, Text, wrapsWhenLarge } from '@/components/UIComponent/foundation';
import { TypeIcon, type TypeLook } from '@/components/UIComponent/kit/TypeIcon';

interface LinkedDocumentHeaderProps {
  /**
   * Undefined when no type is found for the document. The inner type is the name to show, the
   * picked fields are its look.
   */
  type?: TypeLook & { type?: string };
  documentNum: Maybe<string>;
}

/** The band above a linked line: the document that it belongs to. */
export function LinkedDocumentHeader({ type, documentNum }: LinkedDocumentHeaderProps) {
  // Without a picture the icon is left out entirely, so no gap stands before the name.
  return (
    <View style={[styles.band, wrapsWhenLarge()]}>
      {type?.attachment_url ? <TypeIcon type={type} size={22} /> : null}
      <Text numberOfLines={1} weight="medium" style={flexible}>
        {type?.type}
      </Text>
      <Text numberOfLines={1} size="caption" color={ink.soft}>
        {documentNum}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.md,
    paddingTop: space.xs,
  },
});
