import { Platform } from 'react-native';

/** A control's test identifier in the form that the platform's test tools read. Spread it over the control. */
export function testId(id: string | undefined): { testID?: string; accessibilityLabel?: string } {
  if (!id) return {};
  return Platform.OS === 'android' ? { accessibilityLabel: id } : { testID: id };
}
