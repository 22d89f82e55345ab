/*
 * Shows the rules for points and for credit as pages of boxes. Each screen supplies a load
 * function and an empty text to a shared page, which draws either the notice or a scrolling list.
 * Point rules come as untitled boxes under one page heading, while credit rules arrive already
 * grouped, each group with its own title.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { fetchMeCreditRule, fetchMePointRule } from '@/services/api/me';
import { useLoad } from '@/services/loading/useLoad';
import { useTheme } from '@/store';
import { readCreditRules } from './readScores';

interface Rule {
  title?: string;
  text: string;
}

export function MePointRuleScreen() {
  // One box per rule, with an empty text where the description is missing. The page therefore
  // counts as empty just when the answer itself has no rules.
  const load = async () => (await fetchMePointRule()).map(({ description }) => ({ text: description ?? '' }));
  return (
    <RulePage load={load} emptyText={t('MePoint.NoPointRule')}>
      <Text role="heading" size="heading" weight="bold" style={styles.heading}>
        {t('MeScreen.MePointRule')}
      </Text>
    </RulePage>
  );
}

export function MeCreditRuleScreen() {
  // The empty text can appear although rules were received: `readCreditRules` returns an empty
  // list as soon as one of the two kinds is missing.
  return <RulePage load={() => fetchMeCreditRule().then(readCreditRules)} emptyText={t('MeCredit.NoRuleData')} />;
}

/**
 * `children` belong to the filled page. When the list is empty the notice replaces them too, so
 * the point rules lose their heading.
 */
function RulePage(props: { load: () => Promise<Rule[]>; emptyText: string; children?: ReactNode }) {
  const rules = useLoad({ load: props.load, busy: true });
  return (
    <ScreenFrame>
      <Loaded load={rules} placeholder={null}>
        {(list) =>
          list.length === 0 ? (
            <NoDataBackgroundView description={props.emptyText} />
          ) : (
            <ScrollView contentContainerStyle={styles.page}>
              {props.children}
              {list.map((rule, index) => (
                <RuleBox key={index} {...rule} />
              ))}
            </ScrollView>
          )
        }
      </Loaded>
    </ScreenFrame>
  );
}

/**
 * Just an undefined title is left out; an empty string would still draw the heading with the line
 * below it.
 */
function RuleBox({ title, text }: Rule) {
  const { primary } = useTheme().theme;
  return (
    <View style={[CellStyles.ContentBorder, styles.box]}>
      {title !== undefined && (
        <Text role="heading" size="heading" weight="bold" color={primary} style={styles.title}>
          {title}
        </Text>
      )}
      <Text color={ink.normal}>{text}</Text>
    </View>
  );
}

/**
 * `box` stands after the shared border style in the array, so its zero margin wins over one set
 * there, and the page's `gap` alone spaces the boxes.
 */
const styles = StyleSheet.create({
  page: { paddingVertical: space.lg, gap: space.md },
  heading: { marginHorizontal: space.lg },
  box: { marginVertical: 0, padding: space.lg, gap: space.md },
  title: { paddingBottom: space.md, borderBottomWidth: 1, borderColor: surface.line },
});
