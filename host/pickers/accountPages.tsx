/*
 * Holds the sheets for settings, company, payment authorisation and voice. They act on the client
 * in two ways: by notifications it receives through `emit`, or by replacing it through `restart`
 * and `signOut`. Server data comes from `useCompanyData`, while the one action that changes
 * something on the server goes through `useTask`.
 */
import { Building2, KeyRound, LogOut, Mic } from 'lucide-react-native';
import { asRecord, asRecords, asText } from '@/common/json';
import { callDemo } from '../demoServer';
import { emit } from '../native/events';
import { currentToken, restart, settings, signOut } from '../phone/session';
import { LANGUAGES } from '../settings';
import { Failure, Form, Row, Sheet } from '../ui/parts';
import { say } from '../ui/say';
import { useTask } from '../ui/useTask';
import { useCompanyData } from './companyData';
import type { PickerProps } from './picker';

/**
 * A new language goes through `restart`, which loads the page again, so labels computed once at
 * module load, such as the sample receipts' titles, are made anew. Signing out keeps the page;
 * this sheet needs no `close` there, because `boot` empties the layers when the client reopens.
 */
export function Settings({ close }: PickerProps) {
  function changePassword() {
    // The sheet is put away first, so that whatever the client opens in response isn't followed by
    // this close.
    close();
    emit('NativeNotification', { type: 'change_password' });
  }

  return (
    <Sheet title={say('Settings', '设置')} close={close} full>
      <h3>{say('Language', '语言')}</h3>
      <div className="rows">
        {Object.entries(LANGUAGES).map(([lang, name]) => (
          <Row key={lang} title={name} chosen={lang === settings.lang} onPress={() => restart({ lang })} />
        ))}
      </div>
      <h3>{say('Account', '账号')}</h3>
      <div className="rows">
        <Row icon={<KeyRound size={20} />} title={say('Change password', '修改密码')} onPress={changePassword} />
        <Row icon={<LogOut size={20} />} title={say('Sign out', '退出登录')} onPress={signOut} />
      </div>
    </Sheet>
  );
}

/** The demo server has one company; choosing it starts the client afresh, as any switch does. */
export function CompanySwitch({ close }: PickerProps) {
  // The row waits for the answer, so after a failure only the message is shown. An answer without
  // a company name still gives a row, under the fallback name.
  const { data, failure } = useCompanyData('productapi/masterData/info/user');
  const name = asText(asRecord(asRecord(data)['company'])['company_name']) || say('Demo company', '演示公司');
  return (
    <Sheet title={say('Switch company', '切换公司')} close={close}>
      <Failure text={failure} />
      <div className="rows">
        {data !== undefined && <Row icon={<Building2 size={20} />} title={name} chosen onPress={() => restart()} />}
      </div>
    </Sheet>
  );
}

export function PaymentAuthorisation({ close }: PickerProps) {
  const { failure, run } = useTask();

  // Closing and refreshing come after the awaited call; when it fails, neither happens and the
  // form stays open with the message, ready for another try.
  async function authorise() {
    await callDemo('POST demo/payAuthorisation', { platform: 'wechat' }, { token: currentToken() });
    close();
    emit('NativeNotification', { type: 'refresh', key: {} });
  }

  return (
    <Sheet title={say('Payment service', '支付授权')} close={close}>
      <Form action={say('Authorise', '授权')} onSubmit={() => run(authorise)}>
        <p>{say('Allow the company to pay your claims into your wallet?', '允许公司将报销款支付到您的钱包？')}</p>
        <Failure text={failure} />
      </Form>
    </Sheet>
  );
}

/** There is no microphone: the user picks what they would have said. */
export function VoiceAssistant({ close }: PickerProps) {
  const { data, failure } = useCompanyData('productapi/masterData/list', { type: 'header_type' });

  // The header travels as JSON text inside the notification, not as an object: a type id of 3 is
  // sent as the string `{"header_type_id":3}`.
  function start(header_type_id: unknown) {
    close();
    emit('NativeNotification', { type: 'init_claim', key: { asr_header: JSON.stringify({ header_type_id }) } });
  }

  return (
    <Sheet title={say('Voice assistant', '语音助手')} close={close}>
      <h3>{say('What would you like to start?', '您想新建什么？')}</h3>
      <Failure text={failure} />
      <div className="rows">
        {asRecords(data).map(({ type_id, type }) => (
          <Row key={asText(type_id)} icon={<Mic size={20} />} title={asText(type)} onPress={() => start(type_id)} />
        ))}
      </div>
    </Sheet>
  );
}
