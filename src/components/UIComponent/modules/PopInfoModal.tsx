import { useState, type ReactNode } from 'react';
import { Modal, ScrollView, StyleSheet, View } from 'react-native';
import { Renderer, useMarkdown, type MarkedStyles } from 'react-native-marked';
import { Colors, SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { Button, font, hairline, ink, radius, space, surface, Text } from '../foundation';

export interface InfoSection {
  title: string;
  key?: string | number;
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

/** The library's tables are as wide as the window and scroll sideways; these share the panel's width. */
class FittedTables extends Renderer {
  override table(header: ReactNode[][], rows: ReactNode[][][]): ReactNode {
    return (
      <View key={this.getKey()} role="table" style={styles.table}>
        {[header, ...rows].map((cells, rowIndex) => (
          <View key={rowIndex} role="row" style={[styles.row, rowIndex === 0 && styles.headRow]}>
            {cells.map((cell, index) => (
              <View key={index} role="cell" style={styles.cell}>
                {cell}
              </View>
            ))}
          </View>
        ))}
      </View>
    );
  }
}

const bodyText = { ...font.body, color: Colors.DefultTextLightBlack };
const markdownStyles: MarkedStyles = { text: bodyText, strong: bodyText, em: bodyText, li: bodyText };

function MarkdownText({ children }: { children: string }) {
  const [renderer] = useState(() => new FittedTables());
  return <View>{useMarkdown(children, { renderer, styles: markdownStyles, colorScheme: 'light' })}</View>;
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

const { border } = SystemTheme.m_claim_content;

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', paddingHorizontal: 20, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  panel: { maxHeight: '80%', overflow: 'hidden', borderRadius: radius.lg, backgroundColor: surface.card },
  heading: { padding: space.lg, borderBottomWidth: hairline, borderBottomColor: surface.line },
  sections: { padding: space.lg, gap: space.lg },
  section: { gap: space.sm },
  footer: { alignItems: 'center', padding: space.md, borderTopWidth: hairline, borderTopColor: surface.line },
  close: { height: 40, minWidth: 140 },
  table: { overflow: 'hidden', borderWidth: 0.5, borderColor: border, borderRadius: radius.sm },
  row: { flexDirection: 'row', borderBottomWidth: 1, borderBottomColor: border },
  headRow: { backgroundColor: surface.inset },
  cell: { flex: 1, padding: 6, borderRightWidth: 1, borderRightColor: border },
});
