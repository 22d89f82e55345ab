/*
 * Checks and uploads the chosen files, then sends the result back through `answer`. Files arrive
 * from `FileSources` as a promise and pass through `add` inside `run`, which supplies the busy
 * state and the failure text. With several files allowed, uploads gather in local state, and the
 * client hears of additions and removals only on Done.
 */
import { useState } from 'react';
import { FileText, Trash2 } from 'lucide-react-native';
import type { NativePickerParams } from '@contract/host';
import { asRecords, asText } from '@/common/json';
import { upload } from '../native/files';
import { Failure, Form, Sheet } from '../ui/parts';
import { say } from '../ui/say';
import { useTask } from '../ui/useTask';
import { FileSources } from './FileSources';
import { answer, type PickerProps } from './picker';

const MEGABYTE = 1024 * 1024;

/**
 * Throws a message for the user when a file breaks a limit. A missing or zero `max_size` means no
 * size limit, and an empty or missing whitelist allows every type.
 */
function check({ name, size }: File, { max_size, filetype_whitelist }: NativePickerParams): void {
  if (max_size && size > max_size) {
    // Three significant digits, without trailing zeros: 5242880 gives "5 MB" and 1500000 gives
    // "1.43 MB".
    const limit = `${Number((max_size / MEGABYTE).toPrecision(3))} MB`;
    throw new Error(say(`${name} is larger than ${limit}.`, `${name} 超过了 ${limit}。`));
  }
  // Entries may be written `.PDF` or `pdf`; both become `pdf` and match a name ending in `.pdf`.
  const allowed = (filetype_whitelist ?? []).map((type) => type.toLowerCase().replace(/^\./, ''));
  if (allowed.length > 0 && !allowed.some((type) => name.toLowerCase().endsWith(`.${type}`))) {
    throw new Error(say('Allowed file types: ', '允许的文件类型：') + allowed.join(', '));
  }
}

/** Edits a list of attachments and answers with the whole new list. A single file is answered at once. */
export function AttachmentPicker(picker: PickerProps) {
  const [attachments, setAttachments] = useState(() => asRecords(picker.value));
  const { busy, failure, run } = useTask();
  const isSingle = picker.params.MultiSelection === 'F';

  async function add(files: File[]) {
    // All files are checked before the first upload, so one bad file stops the whole batch with
    // nothing uploaded.
    files.forEach((file) => check(file, picker.params));
    for (const file of files) {
      const uploaded = await upload(file);
      if (isSingle) return answer(picker, JSON.stringify([uploaded]));
      // The updater form is needed because `attachments` keeps its old value throughout this loop;
      // with two files, the second would otherwise replace the first.
      setAttachments((before) => [...before, { ...uploaded }]);
    }
  }

  return (
    <Sheet title={say('Attachments', '附件')} close={picker.close}>
      <FileSources multiple={!isSingle} disabled={busy} onFiles={(files) => run(() => files.then(add))} />
      <Failure text={failure} />
      {!isSingle && (
        <Form action={say('Done', '完成')} disabled={busy} onSubmit={() => answer(picker, JSON.stringify(attachments))}>
          <h3>{say(`Attached: ${attachments.length}`, `已添加：${attachments.length}`)}</h3>
          <div className="rows">
            {attachments.map((attachment, index) => (
              <div className="row" key={index}>
                <FileText size={20} />
                <span>{asText(attachment['file_name'] ?? attachment['attachment_url'])}</span>
                <button
                  type="button"
                  className="icon"
                  aria-label={say('Remove', '移除')}
                  onClick={() => setAttachments(attachments.toSpliced(index, 1))}
                >
                  <Trash2 size={18} />
                </button>
              </div>
            ))}
          </div>
        </Form>
      )}
    </Sheet>
  );
}
