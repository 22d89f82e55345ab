import type { LineType } from '@contract/config';
import { HostPicture } from '@/components/UIComponent/foundation';

export type TypeLook = Pick<LineType, 'attachment_url' | 'tint_color' | 'background_color'>;

/** The picture of a line type or document type, in that type's colours. */
export function TypeIcon({ type, size }: { type: TypeLook | undefined; size: number }) {
  const style = { borderRadius: 3, backgroundColor: type?.background_color ?? undefined };
  return <HostPicture name={type?.attachment_url} size={size} color={type?.tint_color} style={style} />;
}
