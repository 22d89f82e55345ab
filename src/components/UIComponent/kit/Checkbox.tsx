import { useTheme } from '@/store';
import { Icon } from '../foundation';

/** The box of a picker row. The row takes the tap and carries the role. */
export function Checkbox({ checked, color }: { checked?: boolean; color?: string }) {
  const { theme } = useTheme();
  return <Icon name={checked ? 'CheckOn' : 'CheckboxFrame'} color={color ?? theme.primary} />;
}
