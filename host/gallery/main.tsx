import type { ComponentType } from 'react';
import { startUp } from '@/app/startUp';
import { boot } from '../phone/boot';
import { Gallery } from './Gallery';
import './gallery.css';

const files = import.meta.glob<ComponentType>('./pages/*.tsx', { import: 'default' });
const names = Object.keys(files).map((file) => file.replace(/^\.\/pages\/|\.tsx$/g, ''));
const shown = new URLSearchParams(location.search).get('page') ?? names[0];

void boot(async (launch) => {
  // Before the page is loaded, so that texts at its top level come in the right language.
  startUp(launch);
  return <Gallery names={names} shown={shown} Page={await files[`./pages/${shown}.tsx`]?.()} />;
});
