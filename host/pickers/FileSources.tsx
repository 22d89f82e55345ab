/*
 * Offers a file input and a list of drawn sample receipts, and hands either choice to `onFiles` in
 * the same form. That form is a promise, because a sample is still being drawn when it is tapped,
 * so the caller can count the drawing as part of its own task.
 */
import { Camera, FolderOpen } from 'lucide-react-native';
import { Row } from '../ui/parts';
import { say } from '../ui/say';
import { photograph, SAMPLE_RECEIPTS } from './sampleReceipts';

interface Props {
  multiple?: boolean;
  disabled: boolean;
  onFiles: (files: Promise<File[]>) => void;
}

/** Where a file can come from: the computer, or one of the sample receipts. */
export function FileSources({ multiple, disabled, onFiles }: Props) {
  return (
    <fieldset disabled={disabled}>
      <label className="secondary">
        <FolderOpen size={18} /> {say('Choose a file', '选择文件')}
        <input
          type="file"
          multiple={multiple}
          onChange={({ target }) => {
            if (target.files?.length) onFiles(Promise.resolve([...target.files]));
            // Clearing lets the same file be chosen twice in a row, which would otherwise raise no
            // change event. The files were copied into an array first, as clearing empties the
            // input's own list.
            target.value = '';
          }}
        />
      </label>
      <h3>{say('Sample receipts', '示例票据')}</h3>
      <div className="rows">
        {SAMPLE_RECEIPTS.map((sample) => (
          <Row
            key={sample.kind}
            icon={<Camera size={20} />}
            title={sample.title}
            detail={`${sample.seller} · ¥${sample.amount}`}
            onPress={() => onFiles(photograph(sample).then((file) => [file]))}
          />
        ))}
      </div>
    </fieldset>
  );
}
