/*
 * Maps the kind of picker the client asks for to a component and presents it as a layer. The
 * component gets the old value, the key for the answer and a `close` function; the result comes
 * back later as an event, not as a return value.
 */
import type { ComponentType } from 'react';
import type { ReactActionHandler } from '@contract/host';
import { presentOnce } from '../ui/layers';
import { AttachmentPicker } from './AttachmentPicker';
import { ExpenseImport } from './ExpenseImport';
import { HostedPage, InfoPopup, ReceiptsDetail } from './infoPages';
import { CompanySwitch, PaymentAuthorisation, Settings, VoiceAssistant } from './accountPages';
import type { PickerProps } from './picker';
import { BarCodeScanner } from './scanners';
import { SpendingSummary } from './summaries';
import { AddressInput, LinkInput, RouteInput, TextColumnInput, TextPopup } from './textInputs';
import { MonthInput, PeriodInput, TimeInput } from './timeInputs';
import { ValuePicker } from './ValuePicker';

/**
 * Several kinds may share a component, which can still tell them apart by `kind`, `name` or
 * `params`.
 */
const PICKERS: Record<string, ComponentType<PickerProps>> = {
  pop_text_input: TextPopup,
  pop_info: InfoPopup,
  scan_bar_code: BarCodeScanner,
  import_expense: ExpenseImport,
  attachments: AttachmentPicker,
  full_attachments: AttachmentPicker,
  giant_file_attachments: AttachmentPicker,
  receipts_detail: ReceiptsDetail,
  edit_expense: ReceiptsDetail,
  native_h5: HostedPage,
  wechat_auth: PaymentAuthorisation,
  voice_assistant: VoiceAssistant,
  setting: Settings,
  auth_company: CompanySwitch,
  me_expense: SpendingSummary,
  address: AddressInput,
  route: RouteInput,
  external_uri: LinkInput,
  button: TextColumnInput,
  datetime: TimeInput,
  pair_date: PeriodInput,
  month_string: MonthInput,
};

/** A double tap opens one picker: a second would start from the same old value, and undo the answer of the first. */
export const showNativePicker: ReactActionHandler['showNativePicker'] = (value, key, kind, params) => {
  // A kind without an entry is taken for a column type and searched on the server, as with the
  // `lov:` kinds. A new special kind therefore needs an entry above, or it ends up in that search.
  const Picker = PICKERS[kind] ?? ValuePicker;
  presentOnce(`${kind} ${key}`, (close) => (
    <Picker value={value ?? ''} name={key} kind={kind} params={params ?? {}} close={close} />
  ));
};
