/*
 * Shows a modal dialog with a heading, a scrolling list of titled sections and a close button. It
 * holds no state: the caller owns `isVisible` and has to set it to false in `onClose`, or the
 * dialog stays open. One style applies to the texts of all the sections, either plain or markdown.
 */
import { Modal, ScrollView, StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { openInSystem } from '@/services/host/links';
import { Button, font, hairline, ink, radius, space, surface, Text } from '../foundation';
import { Markdown } from '../kit/Markdown';

export interface InfoSection {
  title: string;
  /**
   * Used as the React key, with the section's index in its place when it is null or undefined; 0
   * is kept. Keys should differ within one dialog, also from the index of a section without a key.
   */
  key?: string | number;
  /**
   * Each entry becomes a text block of its own below the title; an empty list leaves the title
   * alone.
   */
  data: string[];
}

interface PopInfoModalProps {
  isVisible: boolean;
  onClose: () => void;
  title?: string;
  info?: InfoSection[];
  /** With "table" the texts are markdown. */
  infoStyle?: 'text' | 'table';
}

const bodyText = { ...font.body, color: Colors.DefultTextLightBlack };

/**
 * Pressed links are handed to `openInSystem` and don't close the dialog.
 */
function MarkdownText({ children }: { children: string }) {
  return (
    <View>
      <Markdown markdown={children} textStyle={bodyText} onPressLink={openInSystem} />
    </View>
  );
}

function PlainText({ children }: { children: string }) {
  return (
    <Text size="caption" color={ink.soft}>
      {children}
    </Text>
  );
}

/** A dialog of titled sections that only its button closes. */
export function PopInfoModal({ isVisible, onClose, title, info, infoStyle }: PopInfoModalProps) {
  // Both components take a single string as their child, so they can be swapped here. Any style
  // but "table", undefined included, gives plain text.
  const Entry = infoStyle === 'table' ? MarkdownText : PlainText;
  return (
    <Modal transparent statusBarTranslucent visible={isVisible} animationType="fade">
      <View style={styles.backdrop}>
        <View style={styles.panel}>
          <View style={styles.heading}>
            <Text role="heading" size="heading" weight="bold" align="center">
              {title || t('MSG.Hint')}
            </Text>
          </View>
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.sections}>
            {info?.map((section, sectionIndex) => (
              <View key={section.key ?? sectionIndex} style={styles.section}>
                <Text weight="bold" color={Colors.DarkGray}>
                  {section.title}
                </Text>
                {section.data.map((text, index) => (
                  <Entry key={index}>{text}</Entry>
                ))}
              </View>
            ))}
          </ScrollView>
          <View style={styles.footer}>
            <Button title={t('button.close')} look="secondary" onPress={onClose} faceStyle={styles.close} />
          </View>
        </View>
      </View>
    </Modal>
  );
}

/**
 * The panel is limited to 80% of the height and the scroll view shrinks to fit, so a long list
 * scrolls while heading and close button stay in view.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', paddingHorizontal: space.xl, backgroundColor: surface.deepScrim },
  panel: { maxHeight: '80%', overflow: 'hidden', borderRadius: radius.lg, backgroundColor: surface.card },
  heading: { padding: space.lg, borderBottomWidth: hairline, borderBottomColor: surface.line },
  sections: { padding: space.lg, gap: space.lg },
  section: { gap: space.sm },
  footer: { alignItems: 'center', padding: space.md, borderTopWidth: hairline, borderTopColor: surface.line },
  close: { minHeight: 40, minWidth: 140 },
});
