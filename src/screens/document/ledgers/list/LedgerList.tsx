/*
 * Shows the entries of one ledger once its config is loaded: a tab switch in the title, level and
 * status controls, the filter, the rows and the bottom bar. One call of useLedgers in Entries
 * holds segment, filters, rows and selection, and its result is passed down to the parts, so they
 * work on the same state. Taps on the controls go back through choose, and the filter reports
 * through ledgers.filter. Only the open or closed state of the tab menu is kept here.
 */
import { useState } from 'react';
import type { LedgerConfig } from '@contract/api/ledgers';
import { getLedgerLineTitle, getLedgerTitle } from '@/common/ledgers';
import { Coverable } from '@/components/UIComponent/filter/Coverable';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { SegmentedControl } from '@/components/UIComponent/kit/SegmentedControl';
import { NavigationSwitchControl, SwitchMenu } from '@/components/UIComponent/kit/TitleSwitch';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import type { ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import { loadLedgerConfig } from '../setup';
import { LedgerBar } from './LedgerBar';
import { LedgerRows } from './LedgerRows';
import { isShareEnabled, type LedgerTab, type ListParams } from './readList';
import { useLedgers, type Ledgers } from './useLedgers';

const TABS: LedgerTab[] = ['me', 'shared'];

const titleOf = (tab: LedgerTab) => t(tab === 'me' ? 'claim.Ledger' : 'claim.SharedLedger');

/** The entries of one ledger: to look after, or to choose from for the open document. */
export function LedgerList({ params }: ScreenProps<'LedgerList'>) {
  // Ready doesn't mean that a config was found: for an unknown id loadLedgerConfig answers
  // undefined, and Entries then shows an empty list. Entries mounts only after this load, so its
  // hooks start with the final config.
  const setup = useLoad({ query: params.ledger_config_id, load: loadLedgerConfig });
  if (setup.status === 'ready') return <Entries params={params} config={setup.data} />;
  return (
    <ScreenFrame title={titleOf('me')}>
      <Loaded load={setup} />
    </ScreenFrame>
  );
}

function Entries({ params, config }: { params: ListParams; config?: LedgerConfig }) {
  const ledgers = useLedgers(params, config);
  const { tab, level } = ledgers.segment;
  const [choosingTab, setChoosingTab] = useState(false);

  // Runs on opening and on closing without a pick. Passing an empty choice to show keeps tab and
  // level but drops the ticks and returns to the incomplete status, so a user at complete finds
  // the incomplete rows after opening the menu.
  function toggleChooser() {
    setChoosingTab(!choosingTab);
    ledgers.show({});
  }

  // Opening the menu has already set the status to incomplete. Picking "me" while on "me"
  // therefore matches the segment, and choose reloads the list; picking "shared" changes the query
  // instead.
  function pickTab(picked: LedgerTab) {
    setChoosingTab(false);
    ledgers.choose({ tab: picked });
  }

  // False when sharing is off, which leaves only the plain title. The menu can't be opened then,
  // and the tab stays at its initial "me".
  const titleSwitch = isShareEnabled(config, params) && (
    <NavigationSwitchControl
      title={titleOf(tab)}
      open={choosingTab}
      testID="NavigationSwitchControl_Ledger"
      onPress={toggleChooser}
    />
  );
  const chooser = choosingTab && (
    <SwitchMenu choices={TABS} current={tab} titleOf={titleOf} onPick={pickTab} onClose={toggleChooser} />
  );
  return (
    <ScreenFrame title={titleOf(tab)} headerTitle={titleSwitch}>
      <Coverable cover={chooser}>
        <Segments {...ledgers} />
        <SmartFilter
          source="LeaseContractLedger"
          segment={level}
          columns={ledgers.columns}
          preferenceSetting
          onFilter={ledgers.filter}
        >
          <LedgerRows ledgers={ledgers} />
        </SmartFilter>
        <LedgerBar ledgers={ledgers} />
      </Coverable>
    </ScreenFrame>
  );
}

/**
 * The level can be switched only while browsing, since an import mode fixes it. In the modes
 * header, header_c and line neither control shows, so the status stays at incomplete. Switching
 * the level also resets the status: from complete lines, a tap on the header title leads to
 * incomplete headers.
 */
function Segments({ config, mode, segment, choose }: Ledgers) {
  const { primary } = useTheme().theme;
  return (
    <>
      {mode === 'all' && (
        <SegmentedControl
          selectedIndex={segment.level === 'header' ? 0 : 1}
          firstTitle={getLedgerTitle(config)}
          secondTitle={getLedgerLineTitle(config)}
          paddingBottom={0}
          onFirstClick={() => choose({ level: 'header' })}
          onSecondClick={() => choose({ level: 'line' })}
        />
      )}
      {(mode === 'all' || mode === 'line_c') && (
        <SegmentedControl
          borderStyleFlag
          activateTextColor={primary}
          selectedIndex={segment.status === 'incomplete' ? 0 : 1}
          firstTitle={t('Ledger.Status.incomplete')}
          secondTitle={t('Ledger.Status.complete')}
          onFirstClick={() => choose({ status: 'incomplete' })}
          onSecondClick={() => choose({ status: 'complete' })}
        />
      )}
    </>
  );
}
