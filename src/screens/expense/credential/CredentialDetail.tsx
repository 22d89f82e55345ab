/*
 * Shows one credential as a pager of pictures above a list of read-only fields, and lets an editor
 * replace a picture, save or delete. The record lives in local state: picking a picture raises a
 * host event, its answer goes to the recognition, and what comes back replaces the whole record.
 * Saving writes only the record's id into the claim at the given path, and deleting writes null
 * there.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import type { CredentialRecord, CredentialSide } from '@contract/api/credentials';
import { generateCredentialDisplayColumns } from '@/common/columns/staticSets';
import { asText, memberOf, sameId, valueOnPath } from '@/common/json';
import { recognisePicture } from '@/components/columns/credentials';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ink, surface } from '@/components/UIComponent/foundation';
import { Carousel } from '@/components/UIComponent/kit/Carousel';
import { PhotoBox } from '@/components/UIComponent/kit/PhotoBox';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t, type TextKey } from '@/i18n';
import { confirm } from '@/services/alerts';
import { editAtPlace } from '@/services/document/placeEdit';
import { prefetchFiles } from '@/services/host/attachments';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_, readPickerAnswer } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useEntryGuard, type ScreenProps } from '@/services/navigation';

interface ImageSlot {
  /** Its key in the host's picker, and its type for the recognition. */
  key: CredentialSide;
  /**
   * The template type admits only record members whose names begin with attachment_url, so a
   * mistyped field fails to compile.
   */
  field: Extract<keyof CredentialRecord, `attachment_url${string}`>;
  title?: TextKey;
}

const NO_SLOTS: ImageSlot[] = [];

/** By the column's name. */
const SLOTS = new Map<string, ImageSlot[]>([
  [
    'user_id_card',
    [
      { key: 'ID_card_front', field: 'attachment_url_front', title: 'CredentialDetail.idCard.front' },
      { key: 'ID_card_back', field: 'attachment_url_back', title: 'CredentialDetail.idCard.back' },
    ],
  ],
  ['business_license', [{ key: 'business_license', field: 'attachment_url' }]],
]);

/** An identity card or a business licence as the server has read it. The column holds only its id. */
export function CredentialDetail({ params }: ScreenProps<'CredentialDetail'>) {
  const { CredentialData, applicationColumnName: kind, ViewOnlyFlag, path } = params;
  // Without opened data the record starts empty and has no id, which keeps Save disabled until a
  // recognition brings one.
  const [record, setRecord] = useState(CredentialData ?? {});
  const { id } = record;
  // What has just been read from a picture looks as if it were in the column already.
  const { navigator, finish } = useEntryGuard(!ViewOnlyFlag && !!id && !sameId(id, valueOnPath(params.claim, path)));
  // An unknown kind gets the one shared empty list. A new array on each render would count as a
  // changed dependency of the effect below and run the prefetch again each time.
  const slots = SLOTS.get(kind) ?? NO_SLOTS;
  // The pager shows the pictures, so columns of attachments are left out of the fields.
  const fields = generateCredentialDisplayColumns(kind).filter(({ column_type }) => column_type !== 'attachments');

  useEffect(() => {
    // A missing or empty url becomes an empty list, which flatMap drops. The urls come from the
    // opened data and not from the state, so a picture that is recognised later doesn't start this
    // again.
    const urls = slots.flatMap(({ field }) => CredentialData?.[field] || []);
    prefetchFiles(urls.map((attachment_url) => ({ attachment_url })));
  }, [slots, CredentialData]);

  useHostEvent('ValueChange', async (event) => {
    const answer = readPickerAnswer(event);
    // Nothing happens for a viewer, for an answer that can't be read, or for a key that belongs to
    // none of this kind's slots, so an answer meant for another picker changes nothing here.
    if (ViewOnlyFlag || !answer || !slots.some(({ key }) => key === answer.key)) return;
    // The id of the record on show goes along with the picture. A recognition without a result
    // leaves that record as it was.
    const read = await recognisePicture(navigator, answer.key, answer.value, record.id);
    if (read) setRecord(read);
  });

  async function write(value: number | null) {
    // Path, claim and edit type together say where the id goes. If one is missing, nothing is
    // written and the screen stays open.
    if (!path || !params.claim || !params.edit_type) return;
    // The screen closes only when the edit reports success. Otherwise it stays, with the record
    // still in the state.
    if (await withBusy(() => editAtPlace(params, [{ path, value }]), t('HUD.Saving'))) navigator.goBack();
  }

  async function remove() {
    if (await confirm({ title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true }))
      await write(null);
  }

  const actions = [
    { title: t('button.delete'), testID: 'CredentialDetail_delete', positive: false, onPress: () => finish(remove) },
    {
      title: t('button.save'),
      testID: 'CredentialDetail_save',
      disable: !id,
      onPress: () => id && finish(() => write(id)),
    },
  ];
  const title = t(
    kind === 'user_id_card' ? 'CredentialDetail.idCard.title' : 'CredentialDetail.business_license.title',
  );
  return (
    <ScreenFrame title={title} style={styles.page}>
      <ScrollView showsVerticalScrollIndicator={false}>
        <ImagePager {...{ slots, record }} editable={!ViewOnlyFlag} />
        {fields.map((column) => (
          <ClaimViewOnlyInfoCell
            key={column.application_column_name}
            column={column}
            value={asText(memberOf(record, column.application_column_name))}
            titleColor={ink.muted}
          />
        ))}
      </ScrollView>
      {!ViewOnlyFlag && <ClaimActionButton actions={actions} />}
    </ScreenFrame>
  );
}

function ImagePager({ slots, record, editable }: { slots: ImageSlot[]; record: CredentialRecord; editable: boolean }) {
  const { width } = useWindowDimensions();
  // Titles and pages both follow the order of the slots, so a page and its name share an index. A
  // slot without a title gets an empty one to keep them in step.
  const titles = slots.map(({ title }) => (title ? t(title) : ''));
  const pages = slots.map(({ key, field }, index) => (
    <PhotoBox
      key={key}
      title={titles[index]}
      photo={record[field]}
      editable={editable}
      testID={`CredentialDetail_${key}`}
      onUpload={() => _ShowNativePicker_(asText(memberOf(record, key)), key, 'attachments', { MultiSelection: 'F' })}
    />
  ));
  return <Carousel {...{ pages, width }} pageNames={titles} dotColor={surface.border} />;
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
