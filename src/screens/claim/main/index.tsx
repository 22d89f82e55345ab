import { useEffect, useMemo, useState } from 'react';
import { onDownloadStatusChange } from '@/components/columns/downloads';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { Failed, Outdated } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { showFailureOf } from '@/services/failures';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useReloadWhenUnsure } from '@/services/loading/useReloadWhenUnsure';
import { useBackGuard, useHandBack, useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { pressBack } from './bars/actNavigationBar';
import { BackButton, MenuButton, NavigationTitle } from './bars/NavigationBar';
import { readTitle } from './bars/readNavigationBar';
import { fetchDisplayInfo } from './bridge/lookups';
import { SectionList } from './list/SectionList';
import { asOwner } from './opening/asOwner';
import { openScreen } from './opening/load';
import { catchUp, onHandBack, onValueChange } from './results';
import { rooms } from './rooms';
import { ClaimInitialStatus } from './screen/enums';
import { useScreenValue } from './screen/hooks';
import { OpenClaim } from './screen/OpenClaim';
import type { ClaimScreenName } from './screen/state';
import type { ClaimScreen, ScreenPartProps } from './screen/types';

type Props = Pick<ScreenProps<ClaimScreenName>, 'name' | 'params'>;

const isLoaded = ({ state }: ClaimScreen) => state.InitialStatus === ClaimInitialStatus.Completed;

/** Makes the screen object, and connects it to everything that happens around it. */
function useClaimScreen({ name, params }: Props): ClaimScreen {
  const navigator = useNavigator();
  const calendar = useCalendarSheet();
  const modal = useModal();
  const [screen] = useState(() => new OpenClaim({ name, params, navigator, calendar, modal, rooms }));

  useEffect(() => screen.open(asOwner(screen)), [screen]);
  useOnFocus(() => {
    screen.comeToFront();
    if (!isLoaded(screen)) return;
    // A child screen may have changed the claim itself.
    showFailureOf(fetchDisplayInfo(screen));
    if (screen.lease.isBehind) onHandBack(screen, { RefreshFlag: true });
  });
  // The user is just being told of one failure, and a claim that can't be read says by itself that it is old.
  useReloadWhenUnsure(() => isLoaded(screen) && catchUp(screen, false));
  useEffect(() => {
    if (screen.state.InitialStatus === ClaimInitialStatus.Pending) showFailureOf(openScreen(screen));
  }, [screen]);

  useHandBack<'ClaimMain'>((result) => onHandBack(screen, result));
  useBackGuard(() => pressBack(screen));
  useHostEvent('ValueChange', (event) => onValueChange(screen, event));
  useHostEvent('DownloadStatusChange', (urls) => onDownloadStatusChange(screen, urls ?? []), { evenUnfocused: true });
  return screen;
}

function RoomParts({ screen, part }: ScreenPartProps & { part: 'Banner' | 'BottomBar' | 'Overlay' }) {
  return screen.rooms.map(({ [part]: Part }, index) => Part && <Part key={index} screen={screen} />);
}

/** The open document, for its owner, its approvers and its readers. README.md in the folder above shows the way. */
export function ClaimHeaderMainScreen(props: Props) {
  const screen = useClaimScreen(props);
  const loaded = useScreenValue(screen, isLoaded);
  const failed = useScreenValue(screen, ({ state }) => state.InitialStatus === ClaimInitialStatus.Failed);
  const title = useScreenValue(screen, (view) => readTitle(view).title);
  const isOutdated = useScreenValue(screen, ({ state }) => state.isOutdated);
  // The parts follow the screen by themselves. As the same elements each time, they aren't drawn along with the frame.
  const { body, ...header } = useMemo(
    () => ({
      headerTitle: <NavigationTitle screen={screen} />,
      headerLeft: <BackButton screen={screen} />,
      headerRight: <MenuButton screen={screen} />,
      body: (
        <>
          <RoomParts screen={screen} part="Banner" />
          <SectionList screen={screen} />
          <RoomParts screen={screen} part="BottomBar" />
          <RoomParts screen={screen} part="Overlay" />
        </>
      ),
    }),
    [screen],
  );
  return (
    <ScreenFrame title={title} {...header}>
      {failed && <Failed onRetry={() => openScreen(screen)} />}
      {loaded && isOutdated && <Outdated onRetry={() => catchUp(screen)} />}
      {loaded && body}
    </ScreenFrame>
  );
}
