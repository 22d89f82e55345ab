/*
 * Renders markdown in the caption font and gives pressed links to the opener made for `modal`.
 */
import { font, ink } from '../foundation';
import { Markdown } from '../kit/Markdown';
import { useOpenExternalLink } from './useOpenExternalLink';

/**
 * Made once, so that every render passes the same style object.
 */
const body = { ...font.caption, color: ink.normal };

/** A section's description. */
export function MarkdownDescription({ markdown, modal }: { markdown: string; modal: boolean }) {
  return <Markdown markdown={markdown} textStyle={body} onPressLink={useOpenExternalLink(modal)} />;
}
