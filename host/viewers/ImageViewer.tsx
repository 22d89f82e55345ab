/*
 * Pages through the pictures of an attachment list and, if a field is given, deletes from it. The
 * state holds the whole list, documents included, while the pictures are filtered from it on each
 * render; `index` counts within the pictures only. A deletion sends the remaining list to the
 * client at once and then moves on or closes.
 */
import { useState } from 'react';
import { ChevronLeft, ChevronRight, Trash2 } from 'lucide-react-native';
import type { UnknownRecord } from '@contract/base';
import { asRecords, asText } from '@/common/json';
import { emit } from '../native/events';
import { ZoomableImage } from '../native/views';
import { Sheet } from '../ui/parts';
import { say } from '../ui/say';

interface Props {
  /** JSON text of the attachments. */
  list: string;
  /**
   * The `attachment_url` of the picture to begin with.
   */
  pressed: string;
  /** Given when pictures may be deleted: the key under which the remaining list goes back. */
  field?: string;
  close: () => void;
}

/**
 * Matches only at the end of the address and in either case: scan.PDF is a document, scan.jpg is
 * not.
 */
const DOCUMENT = /\.(pdf|ofd|xml|txt|csv|zip|docx?|xlsx?|pptx?)$/i;

export function ImageViewer({ list, pressed, field, close }: Props) {
  const [attachments, setAttachments] = useState(() => asRecords(list));
  // The pressed attachment stays in the pager even if its ending is that of a document, since it
  // is what the user asked to see.
  const isPicture = ({ attachment_url: url }: UnknownRecord) => url === pressed || !DOCUMENT.test(asText(url));
  const pictures = attachments.filter(isPicture);
  // findIndex gives -1 when the pressed address is not in the list; Math.max turns that into the
  // first picture.
  const [index, setIndex] = useState(
    Math.max(
      0,
      pictures.findIndex((picture) => picture['attachment_url'] === pressed),
    ),
  );
  const shown = pictures[index];
  const address = asText(shown?.['attachment_url']) || pressed;

  function remove(key: string) {
    // Filters the full list rather than the pictures, so that documents not shown here survive the
    // deletion. The comparison is by object identity, so a second entry with the same address
    // stays.
    const rest = attachments.filter((attachment) => attachment !== shown);
    emit('ValueChange', { value: { [key]: JSON.stringify(rest) } });
    if (pictures.length <= 1) return close();
    setAttachments(rest);
    // `pictures` still counts the deleted one, so the new last index is length - 2. Deleting the
    // third of three gives min(2, 1) = 1; deleting the first keeps 0, where the next picture has
    // moved up.
    setIndex(Math.min(index, pictures.length - 2));
  }

  return (
    <Sheet title={asText(shown?.['file_name']) || say('Picture', '图片')} close={close} full>
      <div className="stage">
        <ZoomableImage key={address} attachment_url={address} style={{ flex: 1 }} />
      </div>
      <div className="pager">
        <button
          className="icon"
          aria-label={say('Previous', '上一张')}
          disabled={index === 0}
          onClick={() => setIndex(index - 1)}
        >
          <ChevronLeft />
        </button>
        {index + 1} / {Math.max(1, pictures.length)}
        <button
          className="icon"
          aria-label={say('Next', '下一张')}
          disabled={index >= pictures.length - 1}
          onClick={() => setIndex(index + 1)}
        >
          <ChevronRight />
        </button>
      </div>
      {field && (
        <button className="secondary" onClick={() => remove(field)}>
          <Trash2 size={18} /> {say('Delete', '删除')}
        </button>
      )}
    </Sheet>
  );
}
