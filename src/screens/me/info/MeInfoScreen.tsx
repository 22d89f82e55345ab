/*
 * Shows the signed-in user's profile and lets them change picture, phone, gender and workplace,
 * with rows that lead on to bank accounts and certificates. The values and unsaved edits live in
 * `useProfile`, and nothing is sent until the header button calls `save`. Pickers on other screens
 * don't answer the row that opened them: city and calling code come back through navigation and
 * the picture through a host event, and `useProfile` takes up both.
 */
import { StyleSheet, View } from 'react-native';
import {
  Icon,
  Input,
  isTextLarge,
  radius,
  space,
  surface,
  Text,
  textScale,
  Touchable,
} from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';
import { FormPage } from '../form/FormPage';
import { genderChoices, genderText } from '../form/gender';
import { Avatar } from '../parts/Avatar';
import { inputStyles } from '../parts/inputStyles';
import { MenuRow } from '../parts/MenuRow';
import { pickCallingCode } from './actCallingCode';
import { isProfileLocked, type Profile } from './readProfile';
import { AVATAR_PICKER, useProfile } from './useProfile';

/**
 * Each name is also the end of a `MeInfo` label key and the row's test id, so renaming one changes
 * all three.
 */
type MeInfoItem = 'Name' | 'EMail' | 'Phone' | 'Gender' | 'Workplace' | 'BankAccount' | 'Certificate';

/**
 * A missing or null value becomes an empty text.
 */
const row = (item: MeInfoItem, value?: string | null) => ({
  testID: item,
  title: t(`MeInfo.${item}`),
  value: value ?? '',
});

export function MeInfoScreen({ params }: ScreenProps<'MeInfo'>) {
  const navigator = useNavigator();
  const { showActionSheet } = useModal();
  // `user` is the stored record and `profile` is the same with the unsaved changes over it. Name
  // and email are read from `user`, as they can't be edited here.
  const { user, profile, cityName, change, save } = useProfile(params);
  // Locked when the company's flag says so, or when the user's menu lacks the `userInfo` entry,
  // which is also the case while the menu is empty. The lock takes away the phone input and the
  // presses on gender and workplace; the other rows don't depend on it.
  const isLocked = useAppSelector(({ baseDataReducer: base }) =>
    isProfileLocked(base.profile.company_interface?.disable_employee_personal_info_edit_except_bank, base.menu_user),
  );

  const pickGender = () => showActionSheet(genderChoices((gender) => change({ gender })));
  // `readProfile` turns a missing city into null, so null is what stands for no selection here.
  function pickCity() {
    const selected = profile.base_city === null ? [] : [profile.base_city];
    navigator.push('CityPicker', { selected, edit_type: 'me_workplace', MultiFlag: false });
  }

  return (
    <ScreenFrame headerRight={<HeaderButton title={t('button.save')} onPress={save} />}>
      <FormPage>
        <AvatarBand attachment_url={profile.attachment_url} />
        <MenuRow {...row('Name', user.full_name)} />
        <MenuRow {...row('EMail', user.email_address)} />
        <MenuRow {...row('Phone', profile.mobile)}>
          {isLocked ? undefined : <PhoneInput profile={profile} onChange={(mobile) => change({ mobile })} />}
        </MenuRow>
        <MenuRow {...row('Gender', genderText(profile.gender))} onPress={isLocked ? undefined : pickGender} />
        <MenuRow {...row('Workplace', cityName)} onPress={isLocked ? undefined : pickCity} />
        <MenuRow {...row('BankAccount')} onPress={() => navigator.push('MeBankAccount')} />
        <MenuRow {...row('Certificate')} onPress={() => navigator.push('MeCertificate')} />
      </FormPage>
    </ScreenFrame>
  );
}

/**
 * The press only opens the host's picker. Its answer arrives as an event carrying the same
 * `AVATAR_PICKER` key, by which `useProfile` recognises it.
 */
function AvatarBand({ attachment_url }: Pick<Profile, 'attachment_url'>) {
  const { primary } = useTheme().theme;
  return (
    <Touchable
      accessibilityLabel={t('MeInfo.changePicture')}
      pressedOpacity={0.9}
      onPress={() => _ShowNativePicker_('', AVATAR_PICKER, 'attachments', { MultiSelection: 'F' })}
      style={[styles.band, { backgroundColor: primary }]}
    >
      <View>
        <Avatar attachment_url={attachment_url} size={88} />
        <View style={[styles.camera, { borderColor: primary }]}>
          <Icon name="Camera" size={16} />
        </View>
      </View>
    </Touchable>
  );
}

/**
 * The widest the phone box gets at normal text size. It grows with the text: at a scale of 1.5 the
 * limit is 336.
 */
const PHONE_WIDTH = 224;
/** A whole number must fit beside its country code on a small phone. */
const PHONE_TEXT_SCALE = 1.6;

/**
 * Code and number are separate fields of the profile. Typing reports the number through `onChange`
 * at once, while a picked code comes back to the screen by navigation. With large text the area
 * asks for the full width.
 */
function PhoneInput({ profile, onChange }: { profile: Profile; onChange: (mobile: string) => void }) {
  const navigator = useNavigator();
  const code = profile.country_calling_code;
  return (
    <View style={[styles.phoneArea, isTextLarge() && styles.wholeLine]}>
      <View style={[inputStyles.box, styles.phone, { maxWidth: PHONE_WIDTH * textScale() }]}>
        <Touchable testID="Phone_select_nation" onPress={() => pickCallingCode(navigator, code)} style={styles.code}>
          <Text size="title" maxFontSizeMultiplier={PHONE_TEXT_SCALE}>{`+${code}`}</Text>
          <Icon name="ArrowExpand" size={14} />
        </Touchable>
        <Input
          accessibilityLabel={t('MeInfo.Phone')}
          testID="Phone_value"
          keyboardType="numeric"
          maxFontSizeMultiplier={PHONE_TEXT_SCALE}
          value={profile.mobile ?? ''}
          onChangeText={onChange}
          style={[inputStyles.text, styles.number]}
        />
      </View>
    </View>
  );
}

/**
 * In `number`, the minimum width of 0 lets the input shrink beside the calling code instead of
 * pushing out of the box.
 */
const styles = StyleSheet.create({
  band: { alignItems: 'center', padding: space.xl },
  camera: {
    position: 'absolute',
    right: -space.xs,
    bottom: 0,
    padding: space.xs,
    borderWidth: 2,
    borderRadius: radius.round,
    backgroundColor: surface.card,
  },
  phoneArea: { flex: 1, alignItems: 'flex-end' },
  wholeLine: { minWidth: '100%' },
  phone: { flexDirection: 'row', width: '100%' },
  code: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    paddingHorizontal: space.sm,
    borderRightWidth: 1,
    borderColor: surface.border,
  },
  number: { flex: 1, minWidth: 0, paddingHorizontal: space.sm },
});
