/** The least that could do the same work: a list of cards and an editor, by hand, under the client's test ids. */
export const plainList = (size: number) => `<!doctype html>
<style>
  body { margin: 0; font: 15px sans-serif }
  section { height: 100vh; overflow: auto }
  #cards { margin-top: 700px }
  .card { margin: 8px 16px; padding: 12px; border: 1px solid #ddd; border-radius: 8px }
  .card b { float: right }
</style>
<section id="documents"><button data-testid="MyDocument_0">Claim of ${size} lines</button></section>
<section id="claim" hidden>
  <button data-testid="GLOBAL_BACK">Back</button>
  <input data-testid="COLUMN_textarea_description"><p id="total"></p><div id="cards"></div>
</section>
<section id="editor" hidden>
  <input id="amount" data-testid="COLUMN_amount_receipt_amount">
  <input id="tax" data-testid="COLUMN_amount_tax_amount">
  <button id="done" data-testid="LINE_DETAIL_done">Done</button>
</section>
<script>
  const amounts = Array.from({ length: ${size} }, (_, index) => 10 + (index % 90));
  const cardOf = (index) => 'Meal <b>CNY ' + amounts[index] + '</b><br>Line ' + (index + 1);
  const show = (shown) => [documents, claim, editor].forEach((screen) => (screen.hidden = screen !== shown));
  const addUp = () => (total.textContent = amounts.reduce((sum, each) => sum + each).toFixed(2));
  let edited = 0;

  documents.onclick = () => {
    cards.innerHTML = amounts
      .map((_, index) => '<div class="card" data-testid="CLAIM_LINE_' + index + '">' + cardOf(index) + '</div>')
      .join('');
    addUp();
    show(claim);
  };
  claim.firstElementChild.onclick = () => show(documents);
  cards.onclick = ({ target }) => {
    edited = [...cards.children].indexOf(target.closest('.card'));
    amount.value = amounts[edited];
    show(editor);
  };
  amount.onchange = () => (tax.value = ((amount.value * 0.06) / 1.06).toFixed(2));
  done.onclick = () => {
    amounts[edited] = Number(amount.value);
    cards.children[edited].innerHTML = cardOf(edited);
    addUp();
    show(claim);
  };
</script>`;
