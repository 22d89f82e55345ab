/*
 * Shows the bank cards and certificates held in an external person's form, each list as a section
 * of its own that disappears when empty. Pressing a card opens its editor through `openEntry`.
 * Setting the default and deleting put a whole new list into the form, so neither reaches the
 * server before the person is saved.
 */
import { StyleSheet, View } from 'react-native';
import type { ExternalPersonRecord } from '@contract/api/accounts';
import { asText } from '@/common/json';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import type { RecordForm } from '@/components/columns/useRecordForm';
import { ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { accountCard } from '../bankAccounts/accounts';
import { certificateCard, kindsOf } from '../certificates/certificates';
import { setDefaultAction, withDefaultAt, type Defaultable } from '../form/cards';
import { openEntry, type PersonListName } from './entries';

interface PersonCardsProps {
  form: RecordForm<ExternalPersonRecord>;
}

/**
 * `Entry` ties the list to its card builder, so one section component can serve both kinds of
 * entry.
 */
interface SectionProps<Entry> extends PersonCardsProps {
  name: PersonListName;
  entries: readonly Entry[];
  cardOf(entry: Entry): ClaimHeaderContainerProps;
  /**
   * Start of the test ids of a card's actions: the second bank card is deleted with
   * `ExternalPersonBankAccount_1_DELETE`.
   */
  actionId: string;
}

/** The person's bank cards and certificates. */
export function PersonCards({ form }: PersonCardsProps) {
  // The form starts as an empty record, so both lists are missing until a first entry comes back.
  const { external_person_accounts: accounts = [], external_person_cards: certificates = [] } = form.record;
  // Looked up here for all certificates together, since a hook can't be called from within
  // `cardOf`.
  const texts = useDisplayTexts(kindsOf(certificates));
  return (
    <>
      <Section
        form={form}
        name="external_person_accounts"
        entries={accounts}
        cardOf={(account) => accountCard(account, asText(account.account_number))}
        actionId="ExternalPersonBankAccount"
      />
      <Section
        form={form}
        name="external_person_cards"
        entries={certificates}
        cardOf={(certificate) => certificateCard(certificate, asText(certificate.card_no), texts)}
        actionId="ExternalPersonCertificate"
      />
    </>
  );
}

function Section<Entry extends Defaultable>({ form, name, entries, cardOf, actionId }: SectionProps<Entry>) {
  // Must stay above the early return: hooks have to run in the same order on each render, with or
  // without entries.
  const { negative } = useTheme().action;
  if (entries.length === 0) return null;
  // The computed key lets the same code replace either list, whichever this section shows.
  const keep = (list: Entry[]) => form.change({ [name]: list });
  return (
    <View style={styles.section}>
      <Text role="heading" size="title" weight="bold" numberOfLines={2} color={ink.normal} style={styles.band}>
        {t(`ExternalPerson.columns.${name}`)}
      </Text>
      {entries.map((entry, index) => (
        <ClaimHeaderContainer
          key={index}
          {...cardOf(entry)}
          testID={`External_Person_${name}_${index}`}
          onPress={() => openEntry(form, name, index)}
          actions={[
            ...setDefaultAction(entry, `${actionId}_${index}`, () => keep(withDefaultAt(entries, index))),
            {
              name: t('button.delete'),
              theme: negative,
              testID: `${actionId}_${index}_DELETE`,
              // Compared by identity and not by content, so another entry with the same values
              // stays.
              onPress: () => keep(entries.filter((other) => other !== entry)),
            },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { paddingBottom: space.xs, backgroundColor: surface.page },
  band: { paddingHorizontal: space.lg, paddingTop: space.lg, paddingBottom: space.sm },
});
