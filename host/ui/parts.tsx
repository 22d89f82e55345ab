/*
 * Supplies the building blocks from which the host's pickers and viewers are drawn: a titled sheet
 * with a close button, a form with its fields, pressable rows, label and value pairs, and a
 * failure message. None of them keeps state. Values come in as props and every action goes back
 * out through a callback, so the caller decides what closing, typing or sending does.
 */
import type { ReactNode } from 'react';
import { Check, X } from 'lucide-react-native';
import { say } from './say';

export function Sheet(props: { title: string; close: () => void; full?: boolean; children: ReactNode }) {
  return (
    <section className={props.full ? 'sheet full' : 'sheet'} data-testid="host.sheet" aria-label={props.title}>
      <header>
        <h2>{props.title}</h2>
        <button type="button" className="icon" aria-label={say('Close', '关闭')} onClick={props.close}>
          <X size={20} />
        </button>
      </header>
      <div className="content">{props.children}</div>
    </section>
  );
}

interface FormProps {
  /** The text of the button that sends the form. */
  action?: string;
  /**
   * Any CSS background; when it is left out, the inline style sets nothing and the stylesheet's
   * colour stays.
   */
  color?: string;
  /**
   * Disables the form's only submit button, which also keeps the Enter key in a field from sending
   * the form.
   */
  disabled?: boolean;
  onSubmit: () => void;
  children?: ReactNode;
}

export function Form({ action, color, disabled, onSubmit, children }: FormProps) {
  return (
    <form
      onSubmit={(event) => {
        // Without this the browser would send the form itself and load the page anew, ending the
        // running client.
        event.preventDefault();
        onSubmit();
      }}
    >
      {children}
      <button className="primary" style={{ background: color }} disabled={disabled}>
        {action || say('Confirm', '确定')}
      </button>
    </form>
  );
}

interface FieldProps {
  label: string;
  value: string;
  onChange: (value: string) => void;
  type?: 'text' | 'password' | 'search' | 'date' | 'datetime-local' | 'month';
  placeholder?: string;
}

/**
 * `onChange` is taken out of the rest because it expects the text, while the input would hand it
 * an event. Whatever remains, `value` included, goes to the input as it is.
 */
export function Field({ label, onChange, ...input }: FieldProps) {
  return (
    <label className="field">
      <span>{label}</span>
      <input autoComplete="off" {...input} onChange={(event) => onChange(event.target.value)} />
    </label>
  );
}

interface RowProps {
  title: string;
  detail?: string;
  icon?: ReactNode;
  chosen?: boolean;
  onPress: () => void;
}

export function Row({ title, detail, icon, chosen, onPress }: RowProps) {
  return (
    <button type="button" className="row" aria-current={chosen} onClick={onPress}>
      {icon}
      <span>
        <span>{title}</span>
        {detail && <small>{detail}</small>}
      </span>
      {chosen && <Check size={18} />}
    </button>
  );
}

/**
 * Without a value the label stands alone; an empty string still draws an empty value.
 */
export type Fact = [label: string, value?: string];

export function Facts({ facts }: { facts: Fact[] }) {
  return (
    <div className="rows">
      {facts.map(([label, value], index) => (
        <p className="fact" key={index}>
          <span>{label}</span>
          {value !== undefined && <b>{value}</b>}
        </p>
      ))}
    </div>
  );
}

/**
 * Draws nothing for a missing or empty text, so callers can pass their failure on without checking
 * it first.
 */
export function Failure({ text }: { text?: string }) {
  return text ? (
    <p className="failure" role="alert">
      {text}
    </p>
  ) : null;
}
