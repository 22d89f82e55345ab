/*
 * Runs a card's action and deals with its outcome: an outdated list is reloaded, and a close held
 * up by the rules leads to the drawer or, with the AI audit on, to the ClaimAiApproval screen.
 * Results sent to that screen are also kept in a ref, from which the drawer is filled if the
 * screen hands back NodataFlag. Closing anyway from the drawer ends in a reload as well.
 */
import { useEffect, useRef, useState } from 'react';
import type { DocumentListItem } from '@contract/api/documents';
import type { HeaderType } from '@contract/config';
import type { RuleResult } from '@contract/rules';
import { isRuleException } from '@/common/rules/levels';
import { closeDespiteWarnings } from '@/services/document/closing';
import { isAiAuditOn } from '@/services/document/ruleResults';
import { useHandBack, useNavigator } from '@/services/navigation';
import { store } from '@/store';
import { runCardAction } from './actCard';
import { CloseResultsDrawer } from './CloseResultsDrawer';
import type { CardActionKind } from './readCard';

export type ListScreenName = 'MyDocuments' | 'ClaimList';

export type CardActor = (action: CardActionKind, row: DocumentListItem, type: HeaderType | undefined) => Promise<void>;

interface StoppedClose {
  row: DocumentListItem;
  results: RuleResult[];
}

/** Carries out a card's action. The screen lays `drawer` over whatever it is to cover. */
export function useCardActions(Root: ListScreenName, reloadShown: () => unknown) {
  const navigator = useNavigator();
  const [closing, setClosing] = useState<StoppedClose>();
  // A ref, because keeping the results must not draw anything; the drawer opens once they are
  // copied into state.
  const audited = useRef<StoppedClose>(undefined);

  // The audit screen had nothing to show, yet the document stays open: its owner must learn why.
  useHandBack<ListScreenName>(({ NodataFlag }) => NodataFlag && setClosing(audited.current));

  // By the time the server has answered, another segment may be in sight.
  const latest = useRef(reloadShown);
  // Without a dependency list this runs after each render, so an action begun several renders ago
  // still reloads through the newest function.
  useEffect(() => void (latest.current = reloadShown));
  const reload = () => latest.current();

  function showCloseResults(row: DocumentListItem, results: RuleResult[]) {
    // The store is read at this moment and not during render, so a setting that changed while the
    // server was answering counts.
    if (!isAiAuditOn({ store: store.getState() })) return setClosing({ row, results });
    // Has to be set before the push, as the screen's hand-back reads it.
    audited.current = { row, results };
    // One exception is enough to block, and exactly one of the two Submit flags below is then
    // true.
    const blocked = results.some(isRuleException);
    navigator.push('ClaimAiApproval', {
      ViewOnlyFlag: true,
      SubmitWarningFlag: !blocked,
      SubmitExceptionFlag: blocked,
      rule_event: 'expclosed',
      ModalFlag: true,
      Root,
      header_id: row.header_id,
      document_id: row.document_id,
      status: row.status,
    });
  }

  const act: CardActor = async (action, row, type) => {
    const outcome = await runCardAction(navigator, action, row, type);
    if (outcome.kind === 'closeResults') showCloseResults(row, outcome.results);
    else if (outcome.kind === 'outdated') reload();
  };

  async function closeAnyway(row: DocumentListItem) {
    // Takes the drawer away before the wait, so its button cannot be pressed a second time
    // meanwhile.
    setClosing(undefined);
    await closeDespiteWarnings(navigator, row.document_id);
    reload();
  }

  const drawer = closing && (
    <CloseResultsDrawer
      results={closing.results}
      onBack={() => setClosing(undefined)}
      onCloseAnyway={() => closeAnyway(closing.row)}
    />
  );
  return { act, drawer };
}
