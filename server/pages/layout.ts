import { html } from 'hono/html';

/** A plain page for a phone's web view. `html` escapes every value that is put into it. */
export const page = (title: string, content: unknown) =>
  html`<!doctype html>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <style>
      body {
        margin: 0;
        padding: 8px 20px;
        font:
          16px/1.5 system-ui,
          sans-serif;
        color: #1f2430;
        background: #fff;
      }
      h1 {
        font-size: 20px;
      }
      table {
        width: 100%;
        border-collapse: collapse;
      }
      td {
        padding: 10px 0;
        border-bottom: 1px solid #eceef2;
      }
      td + td {
        text-align: right;
      }
      label {
        display: block;
        margin: 12px 0;
      }
      input,
      button {
        box-sizing: border-box;
        width: 100%;
        min-height: 44px;
        padding: 0 12px;
        font: inherit;
        border: 1px solid #d5d9e2;
        border-radius: 8px;
      }
      button {
        color: #fff;
        background: #2f7bea;
        border: 0;
      }
    </style>
    <h1>${title}</h1>
    ${content}`;

/** Several pages under one address. Only the browser knows the "#/pages/…" that tells which is meant. */
export const hashRouted = (pages: Record<string, unknown>) =>
  html`<!doctype html>
    <meta charset="utf-8" />
    ${Object.entries(pages).map(([route, content]) => html`<template id="#/pages/${route}">${content}</template>`)}
    <script>
      // In a block of its own, as the page that is written has names too.
      {
        const [route, query] = location.hash.split('?');
        const language = new URLSearchParams(query).get('locale')?.startsWith('zh') ? '.zh' : '';
        const template = document.getElementById(route + language) ?? document.getElementById(route);
        document.write(template?.innerHTML ?? '');
      }
    </script>`;

/** The client puts a page's query behind the "#", where no server sees it, so the page posts it to `path` for its content. */
export const loadingPage = (title: string, path: string) =>
  page(
    title,
    html`<script data-path="${path}">
      const query = new URLSearchParams(location.hash.split('?')[1]);
      const locale = query.get('locale') ?? query.get('language');
      const address = document.currentScript.dataset.path + '?' + new URLSearchParams({ locale });
      fetch(address, { method: 'POST', body: query }).then(async (answer) => {
        if (answer.ok) document.documentElement.innerHTML = await answer.text();
        else document.body.append((await answer.json()).detail);
      });
    </script>`,
  );

export const paragraphs = (texts: readonly string[]) => texts.map((text) => html`<p>${text}</p>`);

export const table = (rows: readonly (readonly [unknown, unknown])[]) =>
  html`<table>
    ${rows.map(
      ([label, value]) =>
        html`<tr>
          <td>${label}</td>
          <td>${value}</td>
        </tr>`,
    )}
  </table>`;
