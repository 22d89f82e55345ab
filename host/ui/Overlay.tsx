import { useLayoutEffect, useRef } from 'react';
import { Check, CircleAlert } from 'lucide-react-native';
import { layers, type Layer } from './layers';
import { hud, toast } from './notices';
import { useObserved } from './observable';

const HUD_SIGNS = {
  loading: <span className="spinner" />,
  success: <Check size={36} />,
  error: <CircleAlert size={36} />,
  text: null,
};

function Hud() {
  const shown = useObserved(hud);
  if (!shown) return null;
  return (
    <div className="hud" data-testid="host.hud" data-kind={shown.kind} role="status">
      <div>
        {HUD_SIGNS[shown.kind]}
        {shown.text && <span>{shown.text}</span>}
      </div>
    </div>
  );
}

/** A modal dialog stands above the client's own modals and keeps them from taking the focus back. */
function LayerDialog({ layer }: { layer: Layer }) {
  const dialog = useRef<HTMLDialogElement>(null);
  useLayoutEffect(() => {
    dialog.current?.showModal();
    (dialog.current?.querySelector('textarea') ?? dialog.current)?.focus();
  }, []);
  return (
    <dialog
      ref={dialog}
      tabIndex={-1}
      onClick={(event) => event.target === event.currentTarget && layer.dismiss()}
      onCancel={(event) => {
        // A file input raises the same event when its chooser is closed.
        if (event.target !== event.currentTarget) return;
        event.preventDefault();
        layer.dismiss();
      }}
    >
      {layer.content}
    </dialog>
  );
}

/** Everything that the host draws above the client. */
export function Overlay() {
  const open = useObserved(layers);
  const toastText = useObserved(toast);
  return (
    <div className="host">
      <div className="keyboard" />
      <Hud />
      {toastText && (
        <div className="toast" data-testid="host.toast" role="status">
          {toastText}
        </div>
      )}
      {open.map((layer) => (
        <LayerDialog key={layer.id} layer={layer} />
      ))}
    </div>
  );
}
