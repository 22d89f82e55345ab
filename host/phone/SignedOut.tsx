/*
 * Lists the people of the demo company and signs one of them in on a tap. The list is fetched
 * once, when the screen appears. A tap passes the `user_name` to `reopen`, which changes the
 * shared settings and notifies its listeners; `boot` listens there and draws the next screen.
 */
import { useEffect, useState } from 'react';
import { ReceiptText } from 'lucide-react-native';
import type { DemoPerson } from '@contract/demo';
import { callDemo } from '../demoServer';
import { Failure, Row } from '../ui/parts';
import { say } from '../ui/say';
import { messageOf } from '../ui/useTask';
import { reopen } from './session';

export function SignedOut(props: { failure?: string }) {
  const [people, setPeople] = useState<DemoPerson[]>([]);
  // The prop supplies only the starting message, from a sign-in that failed; a failed fetch of the
  // people overwrites it.
  const [failure, setFailure] = useState(props.failure);

  useEffect(() => {
    callDemo('GET demo/overview').then(
      (overview) => setPeople(overview.people),
      (error) => setFailure(messageOf(error)),
    );
  }, []);

  return (
    <main className="host signed-out" data-testid="host.signedOut">
      <span className="emblem">
        <ReceiptText size={32} />
      </span>
      <h1>{say('You are signed out', '您已退出登录')}</h1>
      <p className="hint">{say('Choose who signs in to the demo company.', '请选择登录演示公司的用户。')}</p>
      <Failure text={failure} />
      <div className="rows">
        {people.map(({ user_name, full_name, role }) => (
          <Row
            key={user_name}
            title={full_name}
            detail={role}
            onPress={() => reopen({ user: user_name, actingFor: '' })}
          />
        ))}
      </div>
    </main>
  );
}
