/*
 * Turns the props of one line into a finished card. A theme and an icon are picked from the
 * validity, the line's own colors and its module type, and a header is built to fit the template.
 * The theme is worked out once and given to both header and card, so their colors agree. The
 * remaining props are spread into ModuleCard untouched.
 */
import { StyleSheet } from 'react-native';
import { formatFiscalDate } from '@/common/dates';
import type { IconName } from '@/common/icons';
import { DefaultTheme, SystemTheme } from '@/common/theme';
import { Text } from '../foundation';
import { LineModuleDatetimeContent, LineModuleDurationContent, LineModulePeriodContent } from './HeaderBlocks';
import { getDatetimeValues, getPeriodValues } from './headerDates';
import { ModuleCard } from './ModuleCard';
import {
  ModuleLineTemplateEnum,
  ModuleLineTypeEnum,
  NO_VALUE,
  type ModuleLineProps,
  type ModuleTheme,
} from './moduleLineProps';

const themes = DefaultTheme.m_custom_line_default;

function lookOf(moduleType: string): { icon: IconName; theme: ModuleTheme } {
  if (moduleType === ModuleLineTypeEnum.calendar) return { icon: 'CalendarIcon', theme: themes.calendar };
  if (moduleType === ModuleLineTypeEnum.leave) return { icon: 'LeaveIcon', theme: themes.time_leave };
  return { icon: 'LineModuleDefaultIcon', theme: themes.basic };
}

/**
 * Validity comes first, so an invalid line ignores its own colors. Otherwise a line's theme counts
 * when its three colors are all non-empty; with one empty, the theme of the module type is used.
 */
function themeOf({ validFlag, colorTheme, moduleType }: ModuleLineProps): ModuleTheme {
  if (!validFlag) return SystemTheme.m_claim_content_invalid;
  return colorTheme?.primary && colorTheme.tint && colorTheme.background ? colorTheme : lookOf(moduleType).theme;
}

function Header({ line, colorTheme }: { line: ModuleLineProps; colorTheme: ModuleTheme }) {
  if (line.templateType === ModuleLineTemplateEnum.datetime) {
    return <LineModuleDatetimeContent {...getDatetimeValues(line.datetime)} colorTheme={colorTheme} />;
  }
  // Becomes undefined for other templates, so both checks below fail and the plain text at the end
  // is drawn, as it is when the calendar data is missing.
  const calendar = line.templateType === ModuleLineTemplateEnum.calendar ? line.calendar : undefined;
  if (calendar?.columnType === 'datetime') return <LineModuleDurationContent {...calendar} colorTheme={colorTheme} />;
  if (calendar?.columnType === 'date') {
    const period = getPeriodValues(formatFiscalDate(calendar.startDatetime), formatFiscalDate(calendar.endDatetime));
    return <LineModulePeriodContent {...period} colorTheme={colorTheme} />;
  }
  return (
    <Text numberOfLines={1} size="title" weight="bold" color={colorTheme.primary} style={styles.value}>
      {line.default?.displayValue || NO_VALUE}
    </Text>
  );
}

/** The card of a time line or custom line, from what `getModuleLineProps` worked out. */
export function CustomLineContent(line: ModuleLineProps) {
  const colorTheme = themeOf(line);
  return (
    <ModuleCard
      {...line}
      colorTheme={colorTheme}
      icon={lookOf(line.moduleType).icon}
      header={<Header line={line} colorTheme={colorTheme} />}
    />
  );
}

const styles = StyleSheet.create({ value: { flex: 1 } });
