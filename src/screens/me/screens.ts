/*
 * Ties the route names of this area to the components that draw them. The keys are the names
 * passed to the navigator, as in `push('MePointRule')`, so renaming one means changing its callers
 * as well. Where no key is written out, the component's own name is the route name.
 */
import type { Screens } from '@/services/navigation';
import { BankAccountDetail } from './bankAccounts/editor/BankAccountDetail';
import { MeBankAccount } from './bankAccounts/MeBankAccount';
import { BankPicker } from './bankAccounts/pickers/BankPicker';
import { SubBranchPicker } from './bankAccounts/pickers/SubBranchPicker';
import { MeCertificate } from './certificates/MeCertificate';
import { MeCertificateEdit } from './certificates/MeCertificateEdit';
import { MeActAsDelegate } from './delegations/MeActAsDelegate';
import { MeAddDelegation } from './delegations/MeAddDelegation';
import { MeDelegation } from './delegations/MeDelegation';
import { ExternalPerson } from './externalPerson/ExternalPerson';
import { FeedbackScreen } from './account/FeedbackScreen';
import { MeAccountScreen } from './account/MeAccountScreen';
import { MeInfoScreen } from './info/MeInfoScreen';
import { MePasswordScreen } from './password/MePasswordScreen';
import { MeCreditScreen } from './scores/MeCreditScreen';
import { MePointScreen } from './scores/MePointScreen';
import { MeCreditRuleScreen, MePointRuleScreen } from './scores/ruleScreens';
import { MeWechatScreen } from './services/MeWechatScreen';
import { AboutMeScreen } from './tab/AboutMeScreen';

/**
 * `satisfies` checks the names and components against `Screens` while the object keeps its own
 * precise type. A name that `Screens` doesn't know is a type error. Because of `Partial`, a screen
 * missing from this map is not reported here.
 */
export const meScreens = {
  AboutMe: AboutMeScreen,
  BankAccountDetail,
  MeBankAccount,
  BankPicker,
  SubBranchPicker,
  MeCertificate,
  MeCertificateEdit,
  MeActAsDelegate,
  MeAddDelegation,
  MeDelegation,
  ExternalPerson,
  MeInfo: MeInfoScreen,
  MeAccount: MeAccountScreen,
  MePassword: MePasswordScreen,
  Feedback: FeedbackScreen,
  MeWechat: MeWechatScreen,
  MePoint: MePointScreen,
  MePointRule: MePointRuleScreen,
  MeCredit: MeCreditScreen,
  MeCreditRule: MeCreditRuleScreen,
} satisfies Partial<Screens>;
