/** What the two cards of an order share. */
import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import type { OrderCardProps } from '@/components/UIComponent/expense/orderCard';
import { Icon, ink, space, Text } from '@/components/UIComponent/foundation';
import { CellStyles } from '@/components/UIComponent/kit/styles';

export function OrderIcon({ logo, iconUrl }: Pick<OrderCardProps, 'logo' | 'iconUrl'>) {
  const [brokenLogo, setBrokenLogo] = useState<string>();
  if (!logo || logo === brokenLogo) return <Icon name={iconUrl} size={32} />;
  return (
    <Image aria-hidden source={{ uri: logo }} onError={() => setBrokenLogo(logo)} style={CellStyles.ContentIcon} />
  );
}

/** An empty one keeps its height. */
export function SmallLines({ lines = [] }: { lines?: readonly string[] }) {
  return lines.map((line, index) => (
    <Text key={index} size="caption" numberOfLines={1} color={ink.soft}>
      {line || ' '}
    </Text>
  ));
}

export const orderStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  wide: { flex: 1 },
  // Where the amount doesn't fit beside the title it stands under it, rather than breaking it.
  wrapping: { flexWrap: 'wrap', rowGap: 0 },
  amount: { marginLeft: 'auto' },
});
