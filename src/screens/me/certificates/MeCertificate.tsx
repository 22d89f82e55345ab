/*
 * Lists the user's certificates from the store, each with a way to make it the default and to open
 * it. The shared list component supplies the save function, and the texts for the kinds are looked
 * up once for the whole list.
 */
import type { Certificate } from '@contract/api/accounts';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { t } from '@/i18n';
import { listOfUser } from '@/services/currentUser';
import { useNavigator } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { setDefaultAction, withDefaultAt } from '../form/cards';
import { UserList, type SaveList } from '../form/UserList';
import { certificateCard, kindsOf, maskedNumber } from './certificates';

export function MeCertificate() {
  const navigator = useNavigator();
  const user = useAppSelector((state) => state.baseDataReducer.user_data);
  const texts = useDisplayTexts(kindsOf(listOfUser(user, 'user_cards')));
  // A null id opens the editor for a new certificate.
  const open = (card_id: number | null) => navigator.push('MeCertificateEdit', { edit_type: 'me_card', card_id });

  function cardOf(certificate: Certificate, save: SaveList<Certificate>) {
    const { card_id } = certificate;
    const testID = `MeCertificate_${card_id}`;
    // Finds the certificate by id in the list being saved, not by its place on the screen. If it
    // is no longer there, the list is saved unchanged.
    const isChosen = (held: Certificate) => held.card_id === card_id;
    return {
      ...certificateCard(certificate, maskedNumber(certificate), texts),
      testID,
      actions: setDefaultAction(certificate, testID, () =>
        save((list) => (list.some(isChosen) ? withDefaultAt(list, list.findIndex(isChosen)) : list)),
      ),
      // Without an id the editor would start a new certificate, so such a row opens nothing.
      onPress: () => card_id && open(card_id),
    };
  }

  return (
    <UserList
      name="user_cards"
      cardOf={cardOf}
      emptyText={t('MeCertificateScreen.NoData')}
      add={{ title: t('MeCertificateScreen.Add'), testID: 'Certificate_add', onPress: () => open(null) }}
    />
  );
}
