/*
 * Turns certificates into what a card shows. The texts for the codes from kindsOf have to be
 * looked up first, since certificateCard takes them ready-made along with the number, so it is the
 * caller who decides whether that number is masked.
 */
import type { Certificate } from '@contract/api/accounts';
import type { DisplayTexts } from '@contract/columns';
import { codedIds, getDisplayKey } from '@/common/columns/keys';
import { formatFiscalDate } from '@/common/dates';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';
import { cardStatus, isDefault, withEntry, withOneDefault } from '../form/cards';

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

/**
 * The sixteen asterisks are fixed, so the result has 18 characters and hides the real length:
 * 'A1234' gives 'A', the asterisks and '4'. A missing or empty number gives an empty string.
 */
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

/**
 * The entry goes in first, matched by card_id, so that withOneDefault works on a list that already
 * holds the edited certificate.
 */
export const withCertificate = (list: readonly Certificate[], edited: Certificate) =>
  withOneDefault(withEntry(list, edited, 'card_id'));
