/*
 * Supplies the native image views that are asked for by name through `requireNativeComponent`.
 * Both draw their image with `Picture`, which gets its file from `useAttachment`; that hook starts
 * the download or joins one under way. Nothing is drawn until the file is there, and a failure
 * shows an icon instead.
 */
import { useEffect, useState, type ComponentType } from 'react';
import { ImageOff } from 'lucide-react-native';
import type { ViewProps } from 'react-native';
import { View } from 'react-native-web';
import type { CacheImageProps, ZoomableImageProps } from '@contract/host';
import { download, type LocalFile } from './files';

/**
 * Absolute, so the parent has to be positioned for this to fill it.
 */
const FILL = { position: 'absolute', inset: 0, width: '100%', height: '100%' } as const;
const ZOOM = 2.5;

/** The attachment once it is on disk; undefined until then. */
export function useAttachment(name: string): LocalFile | 'failed' | undefined {
  const [result, setResult] = useState<{ name: string; file: LocalFile | 'failed' }>();
  useEffect(() => {
    let wanted = true;
    // The failure becomes a value before `then`, so it reaches the state like a file does. It
    // stays until the name changes or the component is mounted anew.
    void download(name)
      .catch(() => 'failed' as const)
      .then((file) => wanted && setResult({ name, file }));
    // Drops a late answer, so a slow download of an earlier name can't replace the newer result.
    return () => void (wanted = false);
  }, [name]);
  // Right after a change of name the state still holds the previous file; comparing names gives
  // undefined instead of the wrong picture.
  return result?.name === name ? result.file : undefined;
}

function Picture({ name, fit }: { name: string; fit: 'cover' | 'contain' }) {
  const file = useAttachment(name);
  if (file !== 'failed') return file && <img alt="" src={file.url} style={{ ...FILL, objectFit: fit }} />;
  return (
    <div style={{ ...FILL, display: 'grid', placeItems: 'center' }}>
      <ImageOff color="#98A0B0" />
    </div>
  );
}

function CacheImage({ attachment_url, style, ...view }: CacheImageProps & ViewProps) {
  return (
    <View {...view} style={[{ overflow: 'hidden' }, style]}>
      <Picture name={attachment_url} fit="cover" />
    </View>
  );
}

/** A double tap zooms in and out. */
export function ZoomableImage({ attachment_url, direction: _direction, ...view }: ZoomableImageProps & ViewProps) {
  const [zoomed, setZoomed] = useState(false);
  // Zoomed, the inner box is 250% of the outer one in both directions, which then scrolls.
  const size = `${zoomed ? ZOOM * 100 : 100}%`;
  return (
    <View {...view}>
      <div style={{ ...FILL, overflow: 'auto' }} onDoubleClick={() => setZoomed(!zoomed)}>
        <div style={{ position: 'relative', width: size, height: size }}>
          <Picture name={attachment_url} fit="contain" />
        </div>
      </div>
    </View>
  );
}

const VIEWS: Record<string, ComponentType<CacheImageProps>> = { CacheImage, ZoomableImage };

export function requireNativeComponent(name: string) {
  const view = VIEWS[name];
  if (!view) throw new Error(`The host has no native view "${name}".`);
  return view;
}
