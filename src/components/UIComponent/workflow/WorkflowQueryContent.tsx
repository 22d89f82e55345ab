/** A question with its answers, in both layouts. */
import { StyleSheet, View } from 'react-native';
import type { WorkflowPath } from '@contract/workflow';
import { formatShortDatetimeLocal } from '@/common/dates';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { hairline, Icon, radius, space, surface, Text, Touchable } from '../foundation';
import { toQueryAnswer, type QueryAnswer, type QuestionCard } from './multiLineTimeline';
import { BottomRule, cardInk, NoteText } from './parts';

interface AnswerOptions {
  /** Cuts plain answers short too. */
  numberOfLines?: number;
  /**
   * Receives the path id of the pressed answer, not its text, so the parent has to find the
   * content itself.
   */
  onPressRichText: (pathId: number) => void;
}

/**
 * Builds the entry first and wraps it in a link only if there is rich text to open, so both kinds
 * look the same.
 */
function Answer({ answer, numberOfLines, onPressRichText }: AnswerOptions & { answer: QueryAnswer }) {
  const { path_id: pathId, richTextFlag } = answer;
  // A note wins whatever the status is. Without one, the text says unanswered while the status is
  // 'answering' and stays empty for any other status.
  const text = answer.note || (answer.status === 'answering' ? t('Approval.AnswerState.Unanswered') : '');
  const content = (
    <View style={styles.entry}>
      <View style={styles.row}>
        <Icon name="WorkflowAnswerer" size={16} />
        <Text size="caption" color={cardInk.secondary} style={styles.name}>
          {answer.user_name}
        </Text>
      </View>
      <NoteText text={text} isRich={richTextFlag} numberOfLines={numberOfLines} />
    </View>
  );
  // A rich answer without a path id is still shown but can't be pressed, as the handler would have
  // nothing to identify it by.
  if (!richTextFlag || pathId === undefined) return content;
  return (
    <Touchable role="link" onPress={() => onPressRichText(pathId)}>
      {content}
    </Touchable>
  );
}

/**
 * Shared by both layouts. What is left after destructuring, the line limit and the press handler,
 * goes on to each answer; the question gets neither, so it isn't cut short or pressable. An answer
 * without a path id is keyed by its index instead.
 */
function QuestionPanel({ question, openDate, questionerUserName, answers, ...options }: QuestionCard & AnswerOptions) {
  return (
    <View style={styles.panel}>
      <View style={[styles.entry, styles.question]}>
        <View style={styles.row}>
          <Icon name="WorkflowQuery" size={16} />
          <Text size="caption" color={cardInk.secondary} style={styles.name}>
            {questionerUserName}
          </Text>
          <Text size="caption" color={cardInk.secondary}>
            {formatShortDatetimeLocal(openDate)}
          </Text>
        </View>
        <NoteText text={question} />
      </View>
      {answers.map((answer, index) => (
        <Answer key={answer.path_id ?? index} answer={answer} {...options} />
      ))}
    </View>
  );
}

/**
 * Picks only the handler from the options, so numberOfLines isn't part of this layout's props.
 */
interface WorkflowQueryContentProps extends QuestionCard, Pick<AnswerOptions, 'onPressRichText'> {
  showSeparator?: boolean;
}

/** In a multi-line route; it stands in a `WorkflowContainer`. */
export function WorkflowQueryContent({ showSeparator, ...panel }: WorkflowQueryContentProps) {
  // The bottom line is drawn in either case. When showSeparator is off it is merely shortened, by
  // space.xxl on the left and space.sm on the right.
  return (
    <View style={styles.framed}>
      <QuestionPanel {...panel} />
      <View style={[styles.bottomLine, !showSeparator && styles.shortLine]} />
    </View>
  );
}

interface WorkflowQueryInfoCellProps extends Pick<AnswerOptions, 'onPressRichText'> {
  /**
   * The answers are raw workflow paths here, whereas a QuestionCard brings them already converted;
   * toQueryAnswer closes that gap before they reach the panel.
   */
  item: Pick<WorkflowPath, 'question' | 'open_date'> & { answers: WorkflowPath[]; questioner_user_name?: string };
  bottonSeperateFlag?: boolean;
}

/** In a single-line route. */
export function WorkflowQueryInfoCell({ item, bottonSeperateFlag, onPressRichText }: WorkflowQueryInfoCellProps) {
  // The item's snake_case fields are mapped onto the panel's props, and answers are limited to two
  // lines in this layout.
  return (
    <View style={styles.cell}>
      <QuestionPanel
        question={item.question}
        openDate={item.open_date}
        questionerUserName={item.questioner_user_name}
        answers={item.answers.map(toQueryAnswer)}
        numberOfLines={2}
        onPressRichText={onPressRichText}
      />
      <BottomRule isFull={bottonSeperateFlag} />
    </View>
  );
}

/**
 * The framed style leaves the outer box to the container, while the cell style sets its own
 * background and indents the panel by 60 on the left.
 */
const styles = StyleSheet.create({
  panel: {
    padding: space.md,
    gap: space.md,
    borderRadius: radius.md,
    backgroundColor: SystemTheme.m_claim_content.shadow,
  },
  question: { paddingBottom: space.md, borderBottomWidth: hairline, borderBottomColor: surface.line },
  entry: { gap: space.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flex: 1 },
  framed: { marginHorizontal: space.md, marginBottom: space.md },
  bottomLine: { height: hairline, backgroundColor: surface.line },
  shortLine: { marginLeft: space.xxl, marginRight: space.sm },
  cell: { paddingLeft: 60, paddingRight: space.lg, paddingVertical: space.md, backgroundColor: surface.card },
});
