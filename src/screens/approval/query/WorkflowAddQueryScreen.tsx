/*
 * Lets an approver choose colleagues and write them a question. The colleagues come back from a
 * separate picker screen as ids, while the question is typed here. Submitting goes through
 * `sendQuery`, which asks for consent; the screen closes only if the query was sent, and otherwise
 * keeps what was entered.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { getAdvanceSearchEnabled } from '@/common/columns/userSearch';
import { asList, asNumbers } from '@/common/json';
import { joinFullNames } from '@/common/users';
import { getWorkflowRelatedUserIds } from '@/common/workflow/node';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { space, surface, testId, Text } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { SensitiveWordsNotice } from '@/components/UIComponent/workflow/SensitiveWordsNotice';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import type { SensitiveFinding } from '@/services/sending';
import { fetchUsers } from '@/services/document/lookups';
import { useHandBack, useEntryGuard, type ScreenProps } from '@/services/navigation';
import { useAppSelector, useUserId } from '@/store';
import { ChoiceRow } from '../ChoiceRow';
import { CountedInput } from '../comment/CountedInput';
import { sendQuery } from './actSend';

/**
 * Goes out with the picker's params and comes back with its result, which is how the answer is
 * recognised.
 */
const ANSWERER_FIELD = 'answerer_add';
const MAX_QUESTION_LENGTH = 255;

/** An approver puts a question to colleagues before deciding. */
export function WorkflowAddQueryScreen({ name, params }: ScreenProps<'WorkflowAddQuery'>) {
  const userId = useUserId();
  const searchConfig = useAppSelector((state) => state.globalConfigReducer.global_column_advance_config);
  const [answerers, setAnswerers] = useState<number[]>([]);
  // Null means untouched and is sent as such, while a text that was typed and deleted is an empty
  // string.
  const [question, setQuestion] = useState<string | null>(null);
  const [finding, setFinding] = useState<SensitiveFinding>();
  // Either answerers or some text count as an entry. Null and an empty string both count as none.
  const { navigator, finish } = useEntryGuard(answerers.length > 0 || Boolean(question));

  useHandBack<'WorkflowAddQuery'>(({ application_column_name, selected }) => {
    // Results for another field are not meant for this list.
    if (application_column_name !== ANSWERER_FIELD) return;
    const picked = asNumbers(asList(selected));
    // Replaces the whole list. The picker was opened with the current answerers, so its answer
    // already includes those that were kept.
    setAnswerers(picked);
    showFailureOf(fetchUsers(picked));
  });

  // The users related to the workflow are passed as preferred, and the user is excluded, as nobody
  // puts a question to themselves. If the user's id isn't known, no one is excluded.
  function pickAnswerers() {
    navigator.push('UserPicker', {
      type: 'users',
      application_column_name: ANSWERER_FIELD,
      edit_type: ANSWERER_FIELD,
      selected: answerers,
      scope: { enabled: 'Y' },
      title: t('Approval.PickAnswerer'),
      MultiFlag: true,
      FilterEnabled: getAdvanceSearchEnabled(searchConfig, 'user', 'add_approval'),
      PreferedUserIds: getWorkflowRelatedUserIds(params.workflow, params.submitUser),
      ExcludeUsers: userId ? [userId] : [],
      Root: name,
    });
  }

  function changeQuestion(text: string) {
    setQuestion(text);
    // The words were found in the text as it was sent, so the notice no longer fits once that text
    // changes.
    setFinding(undefined);
  }

  // `sendQuery` throws before asking anything if the approval step isn't found in the workflow.
  // When the user calls it off over sensitive words, these are shown and the screen stays open.
  // After success, a screen named in `Root` is told to refresh; without one, it simply goes back.
  async function submit() {
    const outcome = await sendQuery(navigator, params, { answerers, question }, userId);
    if (outcome.finding) setFinding(outcome.finding);
    if (!outcome.done) return;
    if (params.Root) navigator.handBack(params.Root, { RefreshFlag: true });
    else navigator.goBack();
  }

  return (
    <ScreenFrame style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <AnswererRow answerers={answerers} onPress={pickAnswerers} />
        <Text weight="medium">{t('Approver.AddQueryContent')}</Text>
        <CountedInput
          height={220}
          value={question ?? ''}
          onChangeText={changeQuestion}
          maxLength={MAX_QUESTION_LENGTH}
          placeholder={t('ApprovalNote.placeholder')}
          {...testId('Input_add_answerer')}
        />
        <SensitiveWordsNotice {...finding} />
      </ScrollView>
      <ClaimActionButton
        actions={[
          {
            title: t('Approval.SubmitQuery'),
            disable: answerers.length === 0,
            testID: 'APPROVER_submit_query',
            onPress: () => finish(submit),
          },
        ]}
      />
    </ScreenFrame>
  );
}

function AnswererRow({ answerers, onPress }: { answerers: readonly number[]; onPress: () => void }) {
  // Read here and not in the screen, so that a change to the user list draws only this row again.
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  return (
    <ChoiceRow
      title={t('Approver.Answerer')}
      value={answerers.length > 0 ? joinFullNames(users, answerers) : undefined}
      placeholder={t('Approver.PickerType.answerer_add')}
      testID="UserPicker_add_answerer"
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  content: { gap: space.md, paddingHorizontal: space.lg, paddingBottom: space.lg },
});
