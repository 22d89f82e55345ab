/*
 * Lets the user pick one line of an earlier document to link to the line being edited. The
 * document comes from the claim cache, which the document picker fills before it opens this
 * screen. Its lines are narrowed to the types that the preceding type's entry allows; pressing a
 * card opens the line for viewing, while the link button hands its ids back to the line editor. If
 * nothing can be offered, an alert leads back.
 */
import { LegendList } from '@legendapp/list/react-native';
import { useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { DocumentMisc } from '@contract/engine';
import { findPrecedingType } from '@/common/claim/links';
import { getClaimLineDefaultContontainProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getClaimLineContentProps } from '@/components/UIComponent/cards/lineCards';
import { getLineTemplates } from '@/components/UIComponent/cards/templates';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { space } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector, useTheme } from '@/store';

interface OfferedLine {
  line: ClaimLine;
  /** Its place among all lines of its document. */
  position: number;
}

/** None when there is no such document, or none of its lines may be linked. */
function readOffered(document: ClaimHeader | undefined, misc: DocumentMisc): OfferedLine[] | undefined {
  if (!document) return undefined;
  // Positions are taken before the filter. With line types 5, 6, 5 and just 5 allowed, the offered
  // lines keep positions 0 and 2.
  const all = (document.claim_line ?? []).map((line, position) => ({ line, position }));
  const entry = findPrecedingType(misc, document.header_type_id);
  // A type with no entry sets no restriction on its lines.
  if (!entry) return all;
  // The entry lists its type ids as strings, hence the conversion; a line without a type is looked
  // up as '0'. An entry without a line list allows none.
  const allowed = all.filter(({ line }) => entry.lines?.list.includes(String(line.type_id ?? 0)));
  return allowed.length > 0 ? allowed : undefined;
}

/** The lines of a preceding document that the line in the editor may link. */
export function LinkLinePicker({ params: { link_header_id } }: ScreenProps<'LinkLinePicker'>) {
  const navigator = useNavigator();
  const master = useCardMasterData();
  const { positive } = useTheme().action;
  const misc = useAppSelector((state) => state.claimHeaderReducer.document_misc);
  const cached = useAppSelector((state) => state.claimHeaderCacheReducer.claim_data_cache[link_header_id]);
  const line_header_type_id = cached?.claim?.header_type_id;
  const type = useAppSelector((state) => state.globalConfigReducer.global_header_types.hash[line_header_type_id ?? 0]);
  // Memoised so that redraws for other reasons do not filter again or hand the list a new array.
  const offered = useMemo(() => readOffered(cached?.claim, misc), [cached, misc]);

  const isEmpty = !offered;
  // Depends on the boolean instead of the array, so a recalculation that is still empty does not
  // raise the alert a second time.
  useEffect(() => {
    if (isEmpty) _HandleError_(t('claim.NoAvailableLinkLine'), '', undefined, navigator.goBack);
  }, [isEmpty, navigator]);

  // `index` is the place among the offered lines and serves the test ids alone; `position` is the
  // place in the whole document.
  function drawLine({ item: { line, position }, index }: { item: OfferedLine; index: number }) {
    const link_line_id = line.line_id ?? undefined;
    // The header's type travels with the ids, so the line editor receives it without a lookup of
    // its own.
    const pick = () =>
      navigator.handBack('LineDetail', { LinkLineFlag: true, link_header_id, link_line_id, line_header_type_id });
    const show = () =>
      navigator.push('LinkLineDetail', {
        linkHeaderId: link_header_id,
        linkLineId: link_line_id,
        RelatedViewOnly: true,
      });
    const columns = cached?.config?.claim_line?.[position]?.columns;
    const setting = { changeable: false, templates: getLineTemplates(type, line.type_id), columns };
    const name = t('button.link').toLowerCase();
    return (
      <ClaimLineContainer
        {...getClaimLineDefaultContontainProps()}
        testID={`claim_line_cell_${index}`}
        onPress={show}
        extraActions={[{ name, theme: positive, testID: `LinkLine.Pick.${index}`, onPress: pick }]}
      >
        <ClaimLineInfoContent {...getClaimLineContentProps(line, setting, master)} />
      </ClaimLineContainer>
    );
  }

  // The master data is passed as extra data because the cards draw from it while the lines
  // themselves stay the same. A line without an id is keyed by its position, which is unique
  // within the document.
  return (
    <ScreenFrame>
      <LegendList
        data={offered ?? []}
        extraData={master}
        recycleItems={false}
        keyExtractor={({ line, position }) => String(line.line_id ?? position)}
        renderItem={drawLine}
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ list: { flex: 1 }, content: { paddingTop: space.sm, paddingBottom: space.xl } });
