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
import { AboutMeScreen } from './tab/AboutMeScreen';

export const meScreens: Screens = {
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
};
