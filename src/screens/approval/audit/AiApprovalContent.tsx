/*
 * Draws what one audit result says: title, subtitle, message and latest note, with a stamp in the
 * corner for the marks passed and not passed. The caller spreads in a card that has already been
 * read, so what remains here is choosing the title style by tone and the stamp by mark. Links in
 * title and message share one opener, which is told of `modalFlag`.
 */
import { StyleSheet, View, type TextStyle } from 'react-native';
import type { IconName } from '@/common/icons';
import { RuleMark } from '@/common/rules/levels';
import { SystemTheme } from '@/common/theme';
import { font, Icon, readable, space, Text } from '@/components/UIComponent/foundation';
import { Markdown } from '@/components/UIComponent/kit/Markdown';
import { t, type TextKey } from '@/i18n';
import { messageStyle, NOTE_COLOR, SECONDARY_COLOR } from './look';
import type { AuditCard } from './readCard';
import type { LatestNoteInfo } from './readRecords';
import { useOpenLink } from './useOpenLink';

const STAMP_SIZE = 44;

/**
 * A mark missing from this map has no stamp, and the body then reserves no room for one.
 */
const STAMPS = new Map<number, { icon: IconName; label: TextKey }>([
  [RuleMark.Passed, { icon: 'AiPassTag', label: 'AiApproval.filter.mark_status.mark_pass' }],
  [RuleMark.NotPassed, { icon: 'AiRejectTag', label: 'AiApproval.filter.mark_status.mark_reject' }],
]);

function titleStyle(tone: AuditCard['tone']): TextStyle {
  return { ...font.title, fontWeight: '500', color: readable(SystemTheme.status_identifier[tone].primary) };
}

/**
 * Built once when the module loads, so a render just looks its style up by tone.
 */
const titleStyles = {
  failed: titleStyle('failed'),
  warning: titleStyle('warning'),
  completed: titleStyle('completed'),
};

/** The body of a result's card, in either view. */
export function AiApprovalContent({ modalFlag, ...card }: AuditCard & { modalFlag?: boolean }) {
  const { title, subTitle, content, lastNote } = card;
  const openLink = useOpenLink(modalFlag);
  const stamp = STAMPS.get(card.mark);
  return (
    <View style={[styles.body, stamp && styles.stamped]}>
      {stamp && (
        <View role="img" aria-label={t(stamp.label)} style={styles.stamp}>
          <Icon name={stamp.icon} size={STAMP_SIZE} />
        </View>
      )}
      {title ? <Markdown markdown={title} textStyle={titleStyles[card.tone]} onPressLink={openLink} /> : null}
      {subTitle ? <Text weight="medium">{subTitle}</Text> : null}
      {content ? <Markdown markdown={content} textStyle={messageStyle} onPressLink={openLink} /> : null}
      {lastNote && <LatestNote {...lastNote} />}
    </View>
  );
}

/**
 * The parts are separate texts in a row that may wrap. Without an operator's name the word for the
 * applicant stands in.
 */
function LatestNote({ operator, noteContent, attachmentList }: LatestNoteInfo) {
  return (
    <View style={styles.note}>
      <Text style={styles.noteText}>{`${operator || t('claim.AiApproval.applicant')}: `}</Text>
      {noteContent ? <Text style={styles.noteText}>{noteContent}</Text> : null}
      {attachmentList.length > 0 && (
        <Text style={styles.noteText}>
          {t('claim.AiApproval.uploaded')}
          <Text size="caption" weight="medium" color={NOTE_COLOR}>{` ${attachmentList.length} `}</Text>
          {t('component.attachment')}
        </Text>
      )}
    </View>
  );
}

/**
 * The stamp is positioned absolutely and takes no space itself, so `stamped` keeps its width of 44
 * clear on the right and makes the body tall enough to hold it below the top offset.
 */
const styles = StyleSheet.create({
  body: { gap: space.xxs, paddingHorizontal: space.md, paddingVertical: space.sm },
  stamped: { minHeight: STAMP_SIZE + space.sm, paddingRight: STAMP_SIZE + space.md },
  stamp: { position: 'absolute', top: space.sm, right: space.sm },
  note: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: space.sm,
    marginTop: space.xs,
    paddingLeft: space.sm,
    borderLeftWidth: 3,
    borderLeftColor: NOTE_COLOR,
  },
  noteText: { ...font.caption, flexShrink: 1, color: SECONDARY_COLOR },
});
