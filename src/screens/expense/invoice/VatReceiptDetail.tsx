/*
 * Puts the invoice screen together: it holds the state, works out the receipt in force and the
 * sections it has, and draws them on a scrolling sheet. After a successful save the new receipt
 * comes in through renew, and the render that follows rebuilds the sections from it. Typed
 * comments stay apart from the receipt until they are saved, so that leaving can compare the two.
 * One screen object bundles state, setters and navigator for the sections and the actions.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ReceiptRecord } from '@contract/expense';
import { Colors } from '@/common/theme';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { Icon, ink, radius, space, surface, testId, Text } from '@/components/UIComponent/foundation';
import { HeaderBackButton, HeaderButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useTextPrompt } from '@/services/host/useTextPrompt';
import { useLoad } from '@/services/loading/useLoad';
import { useBackGuard, useNavigator, type ScreenProps } from '@/services/navigation';
import { useStoreState } from '@/store/useStoreState';
import { deleteRecord } from '../leaving';
import { isUnused, useClaimCard } from '../receipt/sections/ClaimSection';
import { ErrorBanner } from '../receipt/sections/Notices';
import { hasUnsavedComments, leaveInvoice, saveBuyerTaxCode, type InvoiceScreen } from './actInvoice';
import { loadSurroundings } from './actLoad';
import { readCells, readStamp } from './readCells';
import { VatCellItem } from './VatCellItem';

const STAMP_SIZE = 44;

/** A verified invoice, laid out like its paper. It shows the receipt that it is given, and never fetches it again. */
export function VatReceiptDetail({ params }: ScreenProps<'VatReceiptDetail'>) {
  // Stays undefined until something is saved here, so it is both the replacement for the opened
  // receipt and the sign that there is one.
  const [renewed, renew] = useState<ReceiptRecord>();
  const receipt = renewed ?? params.receipt;
  const [typedComments, typeComments] = useState<string>();
  const navigator = useNavigator();
  // The prompt's callback has to save, and the full screen object needs the prompt's opener.
  // Splitting off this smaller object breaks the circle: the callback uses it, and screen is built
  // from it afterwards.
  const saver = { navigator, receipt, renew };
  const openTaxCodePrompt = useTextPrompt('invoice_buyer_tax_code', (code) => saveBuyerTaxCode(saver, code));
  const screen: InvoiceScreen = { ...saver, params, typedComments, typeComments, openTaxCodePrompt };
  const claim = useClaimCard(params.expenses);
  // An unused claim hides its section through a copy of the params, so the navigation params stay
  // as they are. Through the store's state the sales lines get the tax classifications that
  // loadSurroundings adds.
  const cells = readCells(receipt, isUnused(claim) ? { ...params, ClaimHiddenFlag: true } : params, useStoreState());
  const { bottom } = useSafeAreaInsets();

  // Takes the receipt as it was opened. Saves on this screen touch the comments, the buyer's tax
  // code and the purchase mark, none of which is read there. The result is dropped, since the
  // classifications arrive through the store.
  useLoad({ load: () => loadSurroundings(params.receipt) });

  const receiptUpdated = renewed !== undefined;
  // Shared by the header button and the back guard, so both ask about unsaved comments in the same
  // way. The guard also holds after a save with nothing left to lose, because leaving must then
  // report that the receipt was updated.
  const leave = () => leaveInvoice(screen, receiptUpdated);
  useBackGuard(leave, receiptUpdated || hasUnsavedComments(screen));

  // The bottom margin is the larger of the safe area and the usual spacing, not their sum. Taps
  // are set to "handled" so that Save reacts to the first press while the keyboard is open.
  return (
    <ScreenFrame
      headerLeft={<HeaderBackButton onPress={leave} />}
      headerRight={
        !params.ViewOnlyFlag && (
          <HeaderButton title={t('button.delete')} onPress={() => deleteRecord(screen, params.expenses?.expense_id)} />
        )
      }
    >
      <ErrorBanner receipt={receipt} />
      <View style={[styles.paper, { marginBottom: Math.max(bottom, space.md) }]}>
        <Title receipt={receipt} />
        <ScrollView
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.sections}
        >
          {cells.map((cell) => (
            <View
              key={cell.key}
              {...testId(`VAT_${cell.key}`)}
              style={[styles.section, cell.separatorVisibleFlag && styles.separated]}
            >
              <VatCellItem {...{ cell, screen, claim }} />
            </View>
          ))}
        </ScrollView>
      </View>
    </ScreenFrame>
  );
}

/**
 * The heading text comes from the master data and is blank while that is absent or doesn't know
 * the type. The stamp is a pair of icon name and text key; the text is given to screen readers
 * only.
 */
function Title({ receipt }: { receipt: ReceiptRecord }) {
  const { receiptTypes } = useCardMasterData();
  const stamp = readStamp(receipt);
  return (
    <View style={styles.head}>
      <Text role="heading" size="heading" weight="bold" align="center" numberOfLines={1} style={styles.title}>
        {receiptTypes?.[receipt.invoice_type ?? '']?.type_meaning}
      </Text>
      <View style={styles.doubleRule} />
      {stamp && (
        <View accessible role="img" aria-label={t(stamp[1])} style={styles.stamp}>
          <Icon name={stamp[0]} size={STAMP_SIZE} />
        </View>
      )}
    </View>
  );
}

/**
 * The title keeps room for the stamp on both sides, though the stamp sits on the right, so that
 * the text stays centred. The stamp itself is positioned absolutely and takes no space in the
 * layout. The double rule is an empty box: of its height of 8, the borders take 2 and 1, which
 * leaves a gap of 5.
 */
const styles = StyleSheet.create({
  paper: { flex: 1, margin: space.md, borderRadius: radius.md, backgroundColor: surface.card },
  head: { paddingTop: space.lg, gap: space.md },
  title: { minHeight: 24, marginHorizontal: STAMP_SIZE + space.sm },
  doubleRule: {
    height: 8,
    marginHorizontal: space.xxl,
    borderTopWidth: 2,
    borderTopColor: ink.strong,
    borderBottomWidth: 1,
    borderBottomColor: ink.faint,
  },
  stamp: { position: 'absolute', top: space.xs, right: space.xs, transform: [{ rotate: '12deg' }] },
  sections: { paddingHorizontal: space.lg, paddingBottom: space.md },
  section: { paddingTop: space.md, gap: space.sm },
  separated: { paddingBottom: space.md, borderBottomWidth: 1, borderBottomColor: Colors.Gray_238 },
});
