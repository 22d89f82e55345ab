import { useEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { onDownloadStatusChange } from '@/components/columns/downloads';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { space, surface } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { fetchLineLookups } from '@/services/document/lineLookups';
import { showFailureOf } from '@/services/failures';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useBackGuard, useHandBack, useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { BackButton, BookingQueryButton, BottomBar } from './bars/Bars';
import { readTitle } from './bars/readTitle';
import { fetchLedgerLines } from './bridge/lookups';
import { isLineBookingQueryAvailable } from './facts/booking';
import { followOutsideChanges } from './opening/actAssistant';
import { takeHandBack, takeHostAnswer } from './opening/actResults';
import { fetchRemoteAttachments } from './opening/downloads';
import { LineRows } from './rows/LineRows';
import { RuleDetailOverlay, RuleSummaryHeader } from './rules/RuleCells';
import { goBack } from './saving/actSave';
import { OpenLine } from './screen/OpenLine';
import type { LineScreen, LineScreenName } from './screen/types';

type Props = Pick<ScreenProps<LineScreenName>, 'name' | 'params'>;

/** Makes the screen object, connects it to everything that happens around it, and draws again at each change. */
function useLineScreen({ name, params }: Props): LineScreen {
  const navigator = useNavigator();
  const calendar = useCalendarSheet();
  const modal = useModal();
  const [screen] = useState(() => new OpenLine({ name, params, navigator, calendar, modal }));
  useSyncExternalStore(screen.subscribe, screen.version);

  useEffect(() => screen.open(), [screen]);
  useEffect(() => followOutsideChanges(screen), [screen]);
  useEffect(() => fetchRemoteAttachments(screen), [screen]);
  // A lookup that failed is tried again, and a child screen may have linked a ledger line.
  useOnFocus(() => {
    fetchLineLookups(screen);
    fetchLedgerLines(screen);
  });

  useHandBack<'LineDetail'>((result) => showFailureOf(takeHandBack(screen, result)));
  useBackGuard(() => goBack(screen));
  useHostEvent('ValueChange', (event) => takeHostAnswer(screen, event));
  useHostEvent('DownloadStatusChange', (urls) => onDownloadStatusChange(screen, urls ?? []), { evenUnfocused: true });
  return screen;
}

/** One line of the open document, to edit or to look at. README.md in the folder above shows the way. */
export function LineDetailScreen(props: Props) {
  const screen = useLineScreen(props);
  // The same elements each time, so that an edit doesn't set the navigator's header again.
  const header = useMemo(
    () => ({ back: <BackButton screen={screen} />, query: <BookingQueryButton screen={screen} /> }),
    [screen],
  );
  return (
    <ScreenFrame
      title={readTitle(screen)}
      headerLeft={header.back}
      headerRight={isLineBookingQueryAvailable(screen) ? header.query : undefined}
      style={styles.page}
    >
      <RuleSummaryHeader screen={screen} />
      <View style={styles.body}>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.rows}>
          <LineRows screen={screen} />
        </ScrollView>
        <BottomBar screen={screen} />
        <RuleDetailOverlay screen={screen} />
      </View>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  body: { flex: 1 },
  rows: { paddingVertical: space.xs },
});
