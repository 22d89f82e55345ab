/*
 * Asks for typed text, either in a popup that reports to the client by an event or as the value of
 * a column. The column inputs share Texts: each takes the picker's value apart into labelled
 * fields, and its toValue puts the typed texts together again in the same shape. Texts decides
 * when the form may be sent and hands the result to answer.
 */
import { useState } from 'react';
import { asRecord, asText, isYes } from '@/common/json';
import { emit } from '../native/events';
import { Facts, Field, Form, Sheet } from '../ui/parts';
import { say } from '../ui/say';
import { answer, columnTitle, type PickerProps } from './picker';

export function TextPopup({ name, params, close }: PickerProps) {
  const [text, setText] = useState(params.input_text ?? '');
  const title = params.title ?? '';

  function submit() {
    close();
    // The event carries the name that the popup was opened with, beside the text exactly as typed;
    // trimming serves only to decide whether the button is enabled.
    emit('ValueChange', { pop_text_input: { name, input_text: text } });
  }

  return (
    <Sheet title={title} close={close}>
      <Form
        action={params.button_title}
        color={params.button_color}
        disabled={isYes(params.required_flag) && !text.trim()}
        onSubmit={submit}
      >
        <textarea
          rows={4}
          aria-label={title}
          placeholder={params.placeholder}
          value={text}
          onChange={(event) => setText(event.target.value)}
        />
      </Form>
    </Sheet>
  );
}

interface TextsProps {
  picker: PickerProps;
  /**
   * Left out for plain text. A date or month type makes the browser supply the text in its own
   * fixed format.
   */
  type?: 'date' | 'datetime-local' | 'month';
  /**
   * The labels also serve as React keys, so they must differ within one picker.
   */
  fields: [label: string, text: string][];
  /**
   * Gets the texts in the order of `fields`, and only when all of them are filled; a form left
   * empty answers '' without calling it.
   */
  toValue: (texts: string[]) => string;
}

/** A column value that is put together from a few typed texts. */
export function Texts({ picker, type, fields, toValue }: TextsProps) {
  // The given texts only start the state; a later change of `fields` does not overwrite what has
  // been typed.
  const [texts, setTexts] = useState(fields.map(([, text]) => text));
  const filled = texts.filter((text) => text.trim()).length;
  // All or nothing: with two fields, one filled is refused, two are accepted, and none is accepted
  // unless the column is required. Spaces alone count as unfilled.
  const isAcceptable = filled === texts.length || (filled === 0 && !isYes(picker.params.required_flag));
  return (
    <Sheet title={columnTitle(picker)} close={picker.close}>
      {picker.params.interaction_mode === 'R' ? (
        <Facts facts={fields} />
      ) : (
        <Form disabled={!isAcceptable} onSubmit={() => answer(picker, filled ? toValue(texts) : '')}>
          {fields.map(([label], index) => (
            <Field
              key={label}
              type={type}
              label={label}
              value={texts[index] ?? ''}
              onChange={(text) => setTexts(texts.with(index, text))}
            />
          ))}
        </Form>
      )}
    </Sheet>
  );
}

export function TextColumnInput(picker: PickerProps) {
  return <Texts picker={picker} fields={[[columnTitle(picker), picker.value]]} toValue={([text = '']) => text} />;
}

/**
 * The value is a record with `text` and `uri`, written back as JSON under the same keys. A missing
 * key starts as an empty field.
 */
export function LinkInput(picker: PickerProps) {
  const link = asRecord(picker.value);
  return (
    <Texts
      picker={picker}
      fields={[
        [say('Text', '文字'), asText(link['text'])],
        [say('Web Address', '网址'), asText(link['uri'])],
      ]}
      toValue={([text, uri]) => JSON.stringify({ text, uri })}
    />
  );
}

export function AddressInput(picker: PickerProps) {
  const { name, address } = asRecord(picker.value);
  return (
    <Texts
      picker={picker}
      fields={[
        [say('Place', '地点'), asText(name)],
        [say('Address', '地址'), asText(address)],
      ]}
      toValue={([place, street]) => JSON.stringify({ name: place, address: street })}
    />
  );
}

/**
 * Each end of the route is a record of its own, of which only `titleText` is read and written.
 */
export function RouteInput(picker: PickerProps) {
  const { startPointData, endPointData } = asRecord(picker.value);
  return (
    <Texts
      picker={picker}
      fields={[
        [say('From', '起点'), asText(asRecord(startPointData)['titleText'])],
        [say('To', '终点'), asText(asRecord(endPointData)['titleText'])],
      ]}
      toValue={([from, to]) => JSON.stringify({ startPointData: { titleText: from }, endPointData: { titleText: to } })}
    />
  );
}
