/*
 * Shows one attachment on a full sheet, in whatever way its type allows. FileViewer waits for
 * useAttachment, which gives undefined while loading, 'failed', or the file itself; only the file
 * reaches Preview, which picks an image, a frame or a link for saving.
 */
import { Download } from 'lucide-react-native';
import type { LocalFile } from '../native/files';
import { useAttachment, ZoomableImage } from '../native/views';
import { Failure, Sheet } from '../ui/parts';
import { say } from '../ui/say';

interface Props {
  address: string;
  name: string;
}

function Preview({ address, name, file }: Props & { file: LocalFile }) {
  // The type is tested from the most specific view to the fallback. Images are drawn from the
  // attachment's address, the other kinds from the local file's url.
  if (file.type.startsWith('image/')) {
    return (
      <div className="stage">
        <ZoomableImage attachment_url={address} style={{ flex: 1 }} />
      </div>
    );
  }
  // A file must run no scripts; the browser's PDF viewer, though, refuses to work in a sandbox.
  if (file.type.startsWith('text/')) return <iframe title={name} src={file.url} sandbox="" />;
  // Where the browser has no PDF viewer of its own, a PDF falls through to the link below.
  if (file.type === 'application/pdf' && navigator.pdfViewerEnabled) return <iframe title={name} src={file.url} />;
  return (
    <>
      <p className="hint">{say('This kind of file has no preview.', '此类文件无法预览。')}</p>
      <a className="secondary" href={file.url} download={name}>
        <Download size={18} /> {say('Save file', '保存文件')}
      </a>
    </>
  );
}

export function FileViewer({ address, name, close }: Props & { close: () => void }) {
  const file = useAttachment(address);
  return (
    <Sheet title={name} close={close} full>
      {file === undefined && <span className="spinner" />}
      {file === 'failed' && <Failure text={say('The file could not be downloaded.', '文件下载失败。')} />}
      {typeof file === 'object' && <Preview address={address} name={name} file={file} />}
    </Sheet>
  );
}
