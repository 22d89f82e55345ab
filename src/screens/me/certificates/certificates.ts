import type { Certificate } from '@contract/api/accounts';
import type { DisplayTexts } from '@contract/columns';
import { codedIds, getDisplayKey } from '@/common/columns/keys';
import { formatFiscalDate } from '@/common/dates';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';
import { cardStatus, isDefault, withNewEntry, withOneDefault } from '../form/cards';

export const KIND_LIST = 'lov:User Card';

/** For `useDisplayTexts`. */
export function kindsOf(certificates: readonly Certificate[]) {
  return codedIds(
    KIND_LIST,
    certificates.map(({ card_type }) => card_type),
  );
}

export const kindText = ({ card_type }: Certificate, texts: DisplayTexts) =>
  texts[getDisplayKey(KIND_LIST, card_type)] ?? '';

export function maskedNumber({ card_no }: Certificate): string {
  return card_no ? `${card_no.charAt(0)}${'*'.repeat(16)}${card_no.slice(-1)}` : '';
}

export function certificateCard(
  certificate: Certificate,
  number: string,
  texts: DisplayTexts,
): ClaimHeaderContainerProps {
  const expiry = formatFiscalDate(certificate.time_limit);
  return {
    title: `${kindText(certificate, texts)} ${number}`,
    statusInfo: isDefault(certificate) ? cardStatus(t('button.status.default')) : undefined,
    formulaDescription: expiry ? { description: `${t('MeCertificateScreen.TimeLimit')} ${expiry}` } : undefined,
  };
}

/** The user's list with this certificate in its place, or at the end when it is new. */
export function withCertificate(list: readonly Certificate[], edited: Certificate): Certificate[] {
  const { card_id } = edited;
  return withOneDefault(
    card_id ? list.map((held) => (held.card_id === card_id ? edited : held)) : withNewEntry(list, edited),
  );
}
