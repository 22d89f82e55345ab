/*
 * Holds the editing state of the profile screen and saves it. Only the changed fields are kept in
 * state, and the profile shown is rebuilt on each render by laying them over the stored user. The
 * screen's own edits, answers from other screens and the host's picture event all go through
 * `change`. A successful save marks the changes as saved, renews the copies of the user in the
 * background and leaves the screen once the notice is confirmed.
 */
import { useState } from 'react';
import type { Attachment } from '@contract/claim';
import type { SignedInUser } from '@contract/people';
import { asNumber, asRecords, asText, isPresent, sameContent } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { rereadUser, saveUser } from '@/services/currentUser';
import { getWebConfigByIds } from '@/services/engine';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { readPickedList, readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useLoad } from '@/services/loading/useLoad';
import { useHandBack, useEntryGuard, type ScreenParams } from '@/services/navigation';
import { send } from '@/services/sending';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { useAppSelector } from '@/store';
import { readProfile, type Profile } from './readProfile';

export const AVATAR_PICKER = 'header_portrait';

/**
 * No city means no request, and a city the server doesn't return gives an empty name.
 */
async function fetchCityName(city_id: Profile['base_city']): Promise<string> {
  if (city_id === null) return '';
  const [city] = await getWebConfigByIds<{ city_name?: string }>('city', [city_id]);
  return city?.city_name ?? '';
}

/**
 * The host's copy is written only after the reread has succeeded, and it gets the user as the save
 * returned it.
 */
async function renewCopies(saved: SignedInUser): Promise<void> {
  await rereadUser();
  ReactActionHandler.updateDatabase([{ type: 'user_data', value: JSON.stringify(saved) }]);
}

/** The changes lie over the user's record, so that one which arrives late can't undo them. */
export function useProfile({ GoBackFlag, Root }: ScreenParams<'MeInfo'>) {
  const user = useAppSelector((state) => state.baseDataReducer.user_data);
  useLoad({ load: rereadUser, onFailure: ignoreFailure });
  useLoad({ load: () => loadMissing(commonNeeds('menu_user')), onFailure: ignoreFailure });

  const [changes, setChanges] = useState<Partial<Profile>>({});
  // Starts as the very object in `changes`. The two are compared by identity, so the form counts
  // as unsaved as soon as `change` makes a new object.
  const [saved, setSaved] = useState(changes);
  const { navigator } = useEntryGuard(changes !== saved);
  const profile = { ...readProfile(user), ...changes };
  function change(more: Partial<Profile>) {
    // What is set already may be picked again.
    if (!sameContent(profile, { ...profile, ...more })) setChanges((before) => ({ ...before, ...more }));
  }
  const { data: cityName } = useLoad({ query: profile.base_city, load: fetchCityName, onFailure: ignoreFailure });

  useHandBack<'MeInfo'>(({ RefreshFlag, selected, BasicItemPicker }) => {
    if (RefreshFlag && isPresent(selected)) change({ base_city: asNumber(selected) });
    if (BasicItemPicker) change({ country_calling_code: asText(BasicItemPicker) });
  });

  useHostEvent('ValueChange', (event) => {
    const answer = readPickerAnswer(event);
    // The event can carry answers for other pickers, so one with a different key is treated as an
    // empty list.
    const [picture] = answer?.key === AVATAR_PICKER ? asRecords<Attachment>(readPickedList(answer.value)) : [];
    if (picture?.attachment_url) change({ attachment_url: picture.attachment_url });
  });

  async function save() {
    // The changes are laid over the record that `saveUser` passes in, so fields the user hasn't
    // touched keep the values known there.
    const request = () => saveUser((known) => ({ ...readProfile(known), ...changes }));
    const { done, answer } = await send(navigator, { busy: t('HUD.Saving'), request });
    if (!done) return;
    // Has to come before leaving, or the entry guard would still see unsaved changes. An edit made
    // while the request ran is a newer object and still counts as unsaved.
    setSaved(changes);
    renewCopies(answer).catch(ignoreFailure);
    if (await notice({ title: t('HUD.SaveSuccess') })) navigator.handBack(GoBackFlag ? undefined : Root);
  }

  return { user, profile, cityName, change, save };
}
