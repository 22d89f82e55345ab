/** How the assistant, which stands in no screen, sees the screens and opens one. */
import type { UnknownRecord } from '@contract/base';
import { asRecord } from '@/common/json';
import { getOpenDocument } from '@/services/document/openDocument';
import type { Navigator } from '@/services/navigation';
import { createNavigator, focusedRoute, type NavigatorPort } from '@/services/navigation/navigator';

export interface FocusedRoute {
  name: string;
  key?: string;
  params?: object;
}

export interface AssistantNavigation {
  /** Its `push` and `navigate` close no screen: any of them may hold what somebody has typed. */
  navigator: Navigator;
  focused(): FocusedRoute | undefined;
  /** What each open screen shows: itself, or its focused tab. */
  shown(): FocusedRoute[];
  subscribe(onChange: () => void): () => void;
}

type Container = Omit<NavigatorPort, 'isFocused'> & Pick<AssistantNavigation, 'subscribe'>;

/** A claim that opens above one of these returns to it, so that it shows what was decided or submitted. */
const DOCUMENT_LISTS = ['ApprovalList', 'MyDocuments', 'ClaimList'] as const;

/** Whether a screen was opened to show what `wanted` asks for. Who opened it doesn't count; a new claim is always new. */
function showsTheSame(own: UnknownRecord, wanted: UnknownRecord): boolean {
  const modes = Object.keys(own).filter((name) => own[name] === true);
  const deciding = [...Object.keys(wanted), ...modes].filter((name) => name !== 'GoBackFlag' && name !== 'title');
  return !wanted['CreateNewFlag'] && deciding.every((name) => (own[name] || false) === (wanted[name] || false));
}

export function createAssistantNavigation({ subscribe, ...port }: Container): AssistantNavigation {
  const plain = createNavigator({ ...port, isFocused: () => true });
  const focused = () => focusedRoute(port.stackState());
  const push: Navigator['push'] = (name, ...rest) => {
    const front = focused();
    const wanted = asRecord(rest[0]);
    const isClaimInSight = name === 'ClaimMain' ? getOpenDocument()?.isShowing(wanted) : undefined;
    if (isClaimInSight ?? (front?.name === name && showsTheSame(asRecord(front.params), wanted))) return;
    const Root = DOCUMENT_LISTS.find((list) => list === front?.name);
    if (Root && name === 'ClaimMain') plain.push('ClaimMain', { ...wanted, Root });
    else plain.push(name, ...rest);
  };
  return {
    navigator: { ...plain, push, navigate: push as Navigator['navigate'] },
    focused,
    shown: () => port.stackState().routes.map((route) => focusedRoute(route.state) ?? route),
    subscribe,
  };
}
