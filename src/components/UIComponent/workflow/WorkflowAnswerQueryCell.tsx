/*
 * Lets a user answer a question put to them in a workflow. The answerers are split by user id: the
 * others are listed first, folded to one row, and the user's own entry frames the editor. The
 * typed text lives in this cell and is reported to the parent on each change, because the submit
 * handler takes no arguments and the parent must already hold the text by then. The findings about
 * sensitive words come in as props and appear under the input.
 */
import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { sameId } from '@/common/json';
import { t } from '@/i18n';
import { useBlurWithKeyboard } from '@/services/host/useBlurWithKeyboard';
import { useTheme } from '@/store';
import { Button, font, Icon, ink, Input, radius, space, surface, Text, Touchable, touchTarget } from '../foundation';
import { AnswererFrame, Answerers, Byline, type Answerer } from './Answerers';
import { ClaimStyle } from './claimStyle';
import { cardInk } from './parts';
import { SensitiveWordsNotice } from './SensitiveWordsNotice';

/**
 * Limits the input and forms the second half of the counter, so a text of 12 characters reads
 * 12/255.
 */
const MAX_ANSWER_LENGTH = 255;

interface WorkflowAnswerQueryCellProps {
  /** The node that is being answered. */
  pathId: number;
  /**
   * Decides which entry is the user's own and so stays out of the list of the others.
   */
  currentUserId?: Maybe<number>;
  questioner?: string;
  question: string;
  answerers: readonly Answerer[];
  /** What was typed earlier; read when the cell is created. */
  answer?: string;
  onChangeAnswer?: (text: string, pathId: number) => void;
  submitAnswerHandler: () => void;
  /** In approver mode the cell offers to open the next document afterwards. */
  ApproveFlag?: boolean;
  successiveActiveFlag?: boolean;
  onChangeSuccessiveFlag?: () => void;
  sensitiveMatchedWords?: Maybe<readonly string[]>;
  sensitiveDecision?: Maybe<string>;
}

/**
 * Holds no text itself: the value comes from the cell and every edit goes back through onChange.
 * An empty text leaves the counter blank instead of showing a zero.
 */
function AnswerInput({ text, onChange }: { text: string; onChange: (text: string) => void }) {
  const input = useRef<TextInput>(null);
  useBlurWithKeyboard(input);
  return (
    <>
      <Input
        ref={input}
        multiline
        value={text}
        onChangeText={onChange}
        maxLength={MAX_ANSWER_LENGTH}
        returnKeyType="done"
        placeholder={t('Approval.EditAnswer')}
        textAlignVertical="top"
        style={styles.input}
        testID="APPROVAL_edit_answer"
      />
      <Text size="caption" align="right" color={cardInk.secondary} style={styles.counter}>
        {text && `${text.length}/${MAX_ANSWER_LENGTH}`}
      </Text>
    </>
  );
}

/**
 * The parent owns the state. A press only reports, and the box changes when the new isOn comes
 * back.
 */
function SuccessiveChoice({ isOn = false, onPress }: { isOn?: boolean; onPress?: () => void }) {
  const { primary } = useTheme().action.positive;
  return (
    <Touchable role="checkbox" aria-checked={isOn} onPress={onPress} style={styles.choice}>
      <View style={[styles.check, { backgroundColor: isOn ? primary : surface.card }]}>
        {isOn ? <Icon name="CheckboxMark" size={12} color={ink.inverse} /> : <Icon name="AllDeselected" size={18} />}
      </View>
      <Text size="caption" color={isOn ? primary : ink.soft} style={styles.choiceText}>
        {t('ApprovalNote.successiveActive')}
      </Text>
    </Touchable>
  );
}

/** A question as an answerer sees it: what the others said, and an editor for the own answer. */
export function WorkflowAnswerQueryCell(props: WorkflowAnswerQueryCellProps) {
  const { answerers, pathId } = props;
  // The initial value is read at mount only, so a later change of the answer prop doesn't reach
  // the input. To show another node, give the cell a new key; otherwise the text typed for the old
  // node stays and the next edit is reported under the new pathId.
  const [text, setText] = useState(props.answer?.trim() ?? '');
  const isOwn = (answerer: Answerer) => sameId(answerer.user_id, props.currentUserId);
  // Undefined if the user isn't among the answerers; the editor still appears, without a name.
  // Should the user occur twice, the first entry frames the editor and both are left out of the
  // list above.
  const own = answerers.find(isOwn);

  // The node's id goes along with the text so that the parent can keep drafts apart. The text is
  // passed as typed, without trimming.
  function change(typed: string) {
    setText(typed);
    props.onChangeAnswer?.(typed, pathId);
  }

  // The first answerer's open date stands for that of the question. Submitting depends on the
  // trimmed text, so two spaces show 2/255 in the counter and still leave the button disabled.
  return (
    <View style={ClaimStyle.BackgroundBorder}>
      <View style={styles.head}>
        <Text weight="bold" color={cardInk.primary}>
          {props.question}
        </Text>
        <Byline name={props.questioner} openDate={answerers[0]?.open_date} />
      </View>
      <Answerers answerers={answerers.filter((answerer) => !isOwn(answerer))} collapsedLength={1} />
      <AnswererFrame answerer={own}>
        <Byline name={own?.user_name} />
        <AnswerInput text={text} onChange={change} />
        <SensitiveWordsNotice matchedWords={props.sensitiveMatchedWords} decision={props.sensitiveDecision} />
      </AnswererFrame>
      <Button
        title={t('Approval.SubmitAnswer')}
        testID="APPROVAL_submit_answer"
        disabled={text.trim() === ''}
        onPress={props.submitAnswerHandler}
        style={styles.submit}
      />
      {props.ApproveFlag && (
        <SuccessiveChoice isOn={props.successiveActiveFlag} onPress={props.onChangeSuccessiveFlag} />
      )}
    </View>
  );
}

/**
 * The choice is at least touchTarget high, so the area that reacts is larger than the 18 by 18 box
 * drawn in it.
 */
const styles = StyleSheet.create({
  head: { padding: space.md, gap: space.xs },
  input: {
    ...font.body,
    height: 140,
    padding: space.sm,
    color: ink.strong,
    borderWidth: 1,
    borderColor: surface.border,
    borderRadius: radius.sm,
  },
  // Keeps its place while empty, so that the button doesn't move under the first letter.
  counter: { minHeight: font.caption.lineHeight },
  submit: { width: '60%', alignSelf: 'center', marginBottom: space.sm },
  choice: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    marginHorizontal: space.md,
    marginBottom: space.xs,
  },
  check: { width: 18, height: 18, alignItems: 'center', justifyContent: 'center', borderRadius: radius.round },
  choiceText: { flex: 1 },
});
