import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { asRecord, asText } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { Colors } from '@/common/theme';
import { ink, Input, space, surface, Text } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { getPasswordPolicy, updatePassword } from '@/services/api/me';
import { useLoad } from '@/services/loading/useLoad';
import { useEntryGuard } from '@/services/navigation';
import { send } from '@/services/sending';
import { FormPage } from '../form/FormPage';
import { inputStyles } from '../parts/inputStyles';
import { PasswordStatus } from './PasswordStatus';
import { DEFAULT_LENGTH_MIN, PasswordInputEnum, readPasswordForm, type Passwords } from './readPassword';

const EMPTY: Passwords = { old: '', new: '', repeat: '' };
const NAMES = { old: 'OldPassword', new: 'NewPassword', repeat: 'RepeatPassword' } as const;

async function fetchLengthMin(): Promise<number> {
  const lengthMin = (await getPasswordPolicy()).data?.data?.lengthMin;
  return (typeof lengthMin === 'number' && lengthMin) || DEFAULT_LENGTH_MIN;
}

export function MePasswordScreen() {
  const [typed, setTyped] = useState(EMPTY);
  const { navigator } = useEntryGuard(Object.values(typed).some(Boolean));
  const { data: length_min = DEFAULT_LENGTH_MIN } = useLoad({ load: fetchLengthMin, onFailure: ignoreFailure });
  const { data: strength } = useLoad({ load: () => import('./strength'), onFailure: ignoreFailure });
  const score = useMemo(() => strength?.scoreOf(typed.new), [strength, typed.new]);
  const { rules, faulty, maySave } = readPasswordForm(typed, length_min);

  async function save() {
    const { done, answer } = await send(navigator, {
      busy: t('HUD.Sending'),
      request: () => updatePassword(typed.old, typed.new),
    });
    if (!done) return;
    setTyped(EMPTY);
    const title = asText(asRecord(answer.data)['resMsg']) || t('MePassword.ChangeSuccess');
    if (await notice({ title, buttonText: t('button.done') })) navigator.goBack();
  }

  return (
    <ScreenFrame
      style={styles.page}
      headerRight={<HeaderButton title={t('button.done')} disabled={!maySave} onPress={save} />}
    >
      <FormPage>
        {Object.values(PasswordInputEnum).map((input) => (
          <View key={input} style={[styles.row, input !== PasswordInputEnum.Repeat && styles.apart]}>
            <Text color={ink.normal}>{t(`MePassword.${NAMES[input]}`)}</Text>
            <Input
              secureTextEntry
              autoCapitalize="none"
              autoCorrect={false}
              autoComplete={input === PasswordInputEnum.Old ? 'current-password' : 'new-password'}
              returnKeyType="done"
              accessibilityLabel={t(`MePassword.${NAMES[input]}`)}
              testID={`MePassword_${input}`}
              placeholder={t(`MePassword.${NAMES[input]}Placeholder`)}
              value={typed[input]}
              onChangeText={(text) => setTyped((before) => ({ ...before, [input]: text }))}
              style={[inputStyles.box, inputStyles.text, faulty[input] && styles.faulty]}
            />
          </View>
        ))}
        {typed.new !== '' && <PasswordStatus rules={rules} score={score} />}
      </FormPage>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  row: { paddingHorizontal: space.lg, paddingTop: space.md, gap: space.xs },
  apart: { paddingTop: space.xl },
  faulty: { borderColor: Colors.RuleResultException },
});
