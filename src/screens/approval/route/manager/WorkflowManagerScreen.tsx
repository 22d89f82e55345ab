/*
 * Shows the route of the claim in the store and lets the user add approvers or questions at the
 * node named by path_id, or remove additions. The buttons record where the result will stand and
 * then open a child; when it hands back a refresh flag, the claim is reloaded and the list scrolls
 * to that place. Removals receive the same reload as a callback. A failed reload marks the route
 * as outdated until a later one succeeds.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { WorkflowPath } from '@contract/workflow';
import { Colors } from '@/common/theme';
import { getFndUserFullName } from '@/common/users';
import { isRemovableAddition } from '@/common/workflow/additions';
import { getWorkflowBodyContent } from '@/common/workflow/node';
import { generateWorkflowContentArray, getApprovalQueryAnswerArray } from '@/common/workflow/timeline';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { space, surface } from '@/components/UIComponent/foundation';
import { Outdated } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useCompanySwitch, useWorkflowContext } from '@/components/UIComponent/workflow/hooks';
import { WorkflowQueryEditCell } from '@/components/UIComponent/workflow/WorkflowQueryEditCell';
import { t } from '@/i18n';
import { openNotePage } from '@/services/approval/notePage';
import { showFailureOf } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useBackGuard, useHandBack, useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector, useUserId } from '@/store';
import { SingleLineTimeline } from '../../SingleLineTimeline';
import { useToggledSet } from '../../useToggledSet';
import { addAnswerers, addApprovers, addQuery, reload, remove, type Manager } from './actManage';

const BUTTON_LOOK = { look: 'card', fitsTitle: true, textStyle: { fontSize: 12 } } as const;

/** The route of the open claim, as its approver can change it. */
export function WorkflowManagerScreen({ params }: ScreenProps<'WorkflowManager'>) {
  const navigator = useNavigator();
  const userId = useUserId();
  const { users } = useWorkflowContext();
  const mayAdd = useCompanySwitch('approval_add_endorsement_enabled');
  const claim = useAppSelector((state) => state.claimHeaderReducer.claim_header);
  const [expanded, toggle] = useToggledSet<WorkflowPath['path_id']>();
  const list = useRef<ScrollView>(null);
  /** Where the result of the child that is open will stand. */
  const news = useRef<'top' | 'end'>(undefined);

  const [isOutdated, setOutdated] = useState(false);

  const pathId = params.path_id ?? 0;
  // The timeline highlights this row by object identity, so a copy of the node here would lose the
  // highlight.
  const ownNode = claim.workflow?.find((node) => node.path_id === pathId);
  // Rebuilt on each render, so an action works with the claim and node that were on screen when it
  // was started.
  const manager: Manager = { navigator, claim, pathId, ownNode, userId };

  // The claim beneath shows the same route, and tries again by itself.
  useBackGuard(() => navigator.handBackChange(undefined), isOutdated);

  // Keeps the outdated mark in step with the result of each reload, whether it follows a child, a
  // removal or a retry.
  async function update() {
    try {
      await reload(manager);
      // Cleared only after the reload has succeeded, so the notice stays up while a retry is
      // running.
      setOutdated(false);
    } catch (failure) {
      setOutdated(true);
      // Thrown on so that the caller can show the failure; swallowed here, it would look like a
      // successful reload and showNews would go on to scroll.
      throw failure;
    }
  }

  async function showNews() {
    const place = news.current;
    // Cleared before the reload, so each place is used once. A retry after a failure therefore
    // reloads without scrolling.
    news.current = undefined;
    await withBusy(update(), t('HUD.Updating'));
    // Waits for the next frame, giving the reloaded rows a chance to be drawn before the list
    // scrolls to its new end. Without a recorded place the list stays where it is.
    requestAnimationFrame(() => {
      if (place === 'end') list.current?.scrollToEnd();
      else if (place === 'top') list.current?.scrollTo({ y: 0 });
    });
  }
  useReloadWhenUnsure(showNews);
  // An answer without the flag causes no reload. The recorded place then stays until the next
  // child overwrites it.
  useHandBack<'WorkflowManager'>(({ RefreshFlag }) => RefreshFlag && showFailureOf(showNews()));

  function open(place: typeof news.current, child: () => void) {
    // Recorded before the child opens, so it is there when the child hands back. Adding answerers
    // passes undefined, which also wipes a place left over from before.
    news.current = place;
    child();
  }

  // With the company switch off the status is undefined and both buttons disappear. Otherwise
  // "approving" shows both, "commenting" only the one for questions.
  const status = mayAdd ? ownNode?.status : undefined;
  const approverButton: ActionButtonItem = {
    title: t('Approval.AddApprover'),
    iconInfo: { source: 'WorkflowAddApprover' },
    ...BUTTON_LOOK,
    onPress: () => open('top', () => addApprovers(manager)),
  };
  const queryButton: ActionButtonItem = {
    title: t('Approval.AddQuery'),
    iconInfo: { source: 'WorkflowAddQuery' },
    ...BUTTON_LOOK,
    // Questions are drawn below the timeline, so a new one is looked for at the end of the list.
    onPress: () => open('end', () => addQuery(manager)),
  };

  return (
    <ScreenFrame style={styles.page}>
      {isOutdated && <Outdated onRetry={showNews} />}
      <ScrollView ref={list} contentContainerStyle={styles.list}>
        <SingleLineTimeline
          rows={generateWorkflowContentArray(claim.workflow, true)}
          expanded={expanded}
          onToggle={toggle}
          onOpenNote={(id) => showFailureOf(openNotePage(navigator, id))}
          cellOf={(node) => ({
            backgroundColor: node === ownNode ? Colors.DefaultActionBackground : surface.card,
            bodyContentArray: getWorkflowBodyContent(node, users),
            richTextFlag: false,
            removeFlag: isRemovableAddition(node, pathId),
            // Passing update lets the removal reload through the function that also sets the
            // outdated mark.
            onPressRemove: () => remove(manager, node.path_id, 'step', update),
          })}
        />
        {getApprovalQueryAnswerArray(claim.workflow, pathId, users)?.map((group) => (
          <WorkflowQueryEditCell
            key={group.question}
            question={group.question}
            questioner_user_name={getFndUserFullName(users, userId)}
            answerers={group.answerers}
            onAddPress={() => open(undefined, () => addAnswerers(manager, group))}
            onRemovePress={(id) => showFailureOf(remove(manager, id, 'answerer', update))}
          />
        ))}
      </ScrollView>
      {status === 'approving' && <ClaimActionButton actions={[approverButton, queryButton]} />}
      {status === 'commenting' && <ClaimActionButton actions={[queryButton]} />}
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card }, list: { paddingBottom: space.xl } });
