/*
 * Draws a sheet with two password fields and decides what happens when the form is sent. The
 * checks run in order, length before equality, so one message shows at a time. When both pass,
 * `restart` is called without changes and the page loads again with the settings it already has;
 * the typed text stays in this component's state.
 */
import { useState } from 'react';
import { Failure, Field, Form, Sheet } from '../ui/parts';
import { say } from '../ui/say';
import { restart } from './session';

const SHORTEST_PASSWORD = 8;

/** The demo company signs people in without a password, so a new one is checked and then leads to a new sign-in. */
export function PasswordSheet({ close }: { close: () => void }) {
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [failure, setFailure] = useState<string>();

  function submit() {
    // Seven characters fail here even when both fields match; eight go on to the comparison.
    if (password.length < SHORTEST_PASSWORD) {
      setFailure(say(`Use at least ${SHORTEST_PASSWORD} characters.`, `密码至少需要 ${SHORTEST_PASSWORD} 位。`));
    } else if (password !== repeated) {
      setFailure(say('The two passwords differ.', '两次输入的密码不一致。'));
    } else {
      restart();
    }
  }

  return (
    <Sheet title={say('Reset password', '重置密码')} close={close} full>
      <Form action={say('Save and sign in', '保存并登录')} onSubmit={submit}>
        <Field type="password" label={say('New password', '新密码')} value={password} onChange={setPassword} />
        <Field type="password" label={say('Repeat it', '再次输入')} value={repeated} onChange={setRepeated} />
        <Failure text={failure} />
      </Form>
    </Sheet>
  );
}
